#include "game/steps/objects/told_objects.h"

#include <sstream>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/controls.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/make_object.h"

namespace game {

namespace {

// The words of a film, a sentence in each line, come one after the other, on a dark band below the picture. Each stays
// for as long as it takes to read it aloud.
void tell(Game& game, Object& film, const std::string& text) {
  if (text.empty()) return;
  const std::string words = "txt_" + film.name, each = words + " ";  // "intro2" may be another film
  Object& band = game.stage.create(Kind::Sprite, words, film.name);
  band.look = "shade";
  band.label = " ";
  band.y = 318;
  band.width = film.width;
  band.height = 132;
  band.depth = 100;
  engine::Clip& clip = film.clips[""];
  clip.sentences.clear();
  clip.seconds = 0;
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    clip.sentences.push_back(clip.seconds);
    clip.seconds += 1.5 + static_cast<double>(line.size()) / 16;
    const auto number = static_cast<double>(clip.sentences.size());
    Object& sentence = game.stage.create(Kind::Text, each + std::to_string(clip.sentences.size()), words);
    sentence.text = line;
    sentence.literal = true;
    sentence.style.size = legible(game, 30);
    sentence.style.widest = 900;
    const engine::Pose seen, gone{.opacity = 0};
    sentence.acts = {{number, gone}, {number + 0.1, seen}, {number + 0.95, seen}, {number + 1, gone}};
  }
  game.stage[each + std::to_string(clip.sentences.size())].acts.pop_back();  // the last one stays
}

// Whoever is ill or hurt may have a drawing of their own there.
void nameSpeaker(const Game& game, Object& speaker, const std::string& who) {
  nameAlways(game, speaker, who);
  nameAfter(game, speaker, speaker.name);
}

}  // namespace

void makeVideo(Game& game, const std::string& video, const std::string& parent) {
  if (game.stage.exists(video)) return;
  Object& object = game.stage.create(Kind::Video, video, parent);
  object.fill(kWholeField);
  object.look = "none";  // whoever shows it has made all dark
  object.label = " ";
  game.loadScene("films/" + video);
  if (game.platform.texts.has("str_" + video)) tell(game, object, game.platform.texts.text("str_" + video));
}

void makeFlashback(Game& game, const Flashback& flashback) {
  if (!game.stage.exists(flashback.root())) game.stage.create(Kind::Group, flashback.root());
  for (std::size_t n = 1; n <= flashback.sounds.size(); ++n) makeVideo(game, flashback.picture(n));
}

void makeSpeaker(Game& game, const std::string& conversation, const Conversation& talk, const std::string& place,
                 Object& zone, Point at) {
  const std::string picture = "dlg_" + conversation;
  std::string who = lastWord(conversation);
  who.resize(std::min(who.find_first_of("0123456789"), who.size()));
  if (game.platform.texts.has("pop_" + picture)) who = picture;  // a place is called like the speaker
  nameAlways(game, zone, who);
  if (!talk.figure.empty()) {
    nameSpeaker(game, makeObject(game, talk.figure, place, at, "character"), who);
    zone.label = " ";
  }
  if (!game.stage.exists(picture)) game.stage.create(Kind::Group, picture).depth = 50;
  Object& shade = makeObject(game, "back " + picture, picture, {}, "shade");
  shade.fill(kWholeField);
  shade.label = " ";
  shade.depth = -1;
  // Near, and with the feet behind the sheet that tells what is said; that has the name on its edge.
  Object& talking = makeObject(game, "anm_" + conversation, picture, {512, 400}, "character");
  nameSpeaker(game, talking, who);
  talking.label = " ";
  talking.width = talking.height = 700;
  Object& name = game.stage.create(Kind::Text, "txt_" + picture, picture);
  name.text = "pop_" + who;
  name.x = 280;
  name.y = 520;
  name.depth = 1;
  name.style.size = 30;
  name.style.outline = 3;
  // What the speaker gives away is held out here.
  Object& hand = game.stage.create(Kind::Group, Conversation::hand(conversation), picture);
  hand.depth = 2;
  hand.opacity = 0;
  lightUp(game, "light " + picture, hand.name, {}, 220).opacity = 0.7;
  for (const Line& line : talk.lines) {
    if (!line.gesture.empty()) talking.clips.try_emplace(line.gesture);
    for (const std::string& sequence : line.after) talking.clips.try_emplace(sequence);
  }
}

}  // namespace game
