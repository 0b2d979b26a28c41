// Makes the objects that the rows of a place imply, so that it can be played before anybody has drawn
// it: labelled shapes, laid out so that all that can be clicked is seen and reached.
//
// A scene file changes whatever it speaks of.
#pragma once

#include "game/steps/hidden_object_scene.h"
#include "game/steps/place.h"

namespace game {

class Game;

// After all modules: what any row brings into the picture is not there yet.
void hideWhatComes(Game& game);

void sketch(Game& game, const RoomRows& room);
void sketch(Game& game, const MiniGameRows& miniGame);
void sketch(Game& game, const HiddenObjectRows& scene);

// Writes on an object what players call a thing of that name (the text "pop_" and the name), and says what it looks
// like (the line of that name in assets/drawings.txt). What there is no word of stays as it is.
void nameAfter(const Game& game, Object& object, const std::string& name);

// What a thing of that name looks like: a drawing below assets/things. "inv_silver_key" is a silver_key, or else a key.
std::string drawingOf(const Game& game, const std::string& name);

// A video that fills the field, after its file in assets/films. What it tells can be read in it: the text "str_" and
// its name, a sentence in each line.
void sketchVideo(Game& game, const std::string& video, const std::string& parent = "");

// A small picture of a place or a thing, as a group that other things can be put into. The words on it are left out:
// nobody could read them.
Object& sketchView(Game& game, const std::string& of, const std::string& view, const std::string& parent, Point size);

// An item that is won, and its picture in the dialog that shows it.
void sketchPrize(Game& game, const std::string& picture, const std::string& item);

// The scene inside an item. `area` is where things may lie, in its space.
void sketch(Game& game, const std::string& place, const std::vector<Step>& steps, const Rect& area);

}  // namespace game
