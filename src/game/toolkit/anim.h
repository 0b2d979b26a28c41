// The movements that rooms and puzzles share.
//
// A call says what moves and where to. How it moves stands in braces, and only where it differs:
//
//   game.anim->Fly("spr_trap_3", {.pos_x = 300, .pos_y = 120, .speed = 1000, .func_end = [this] { check(); }});
//   game.anim->ObjsLightWave(lamps, true, {.x = 300, .y = 500});
//
// Everything starts from how the object is now and runs once. On a missing object nothing runs, and its
// `func_end` neither; a group goes on without it. Where a time is answered, it is the movement's own, in seconds.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;
class ObjectPool;

// How something moves.
namespace how {

// On its way to a point something turns around it, counter-clockwise.
struct Curl {
  double Rot = 1;  // turns
  double T = 1;    // seconds
  int N = 20;      // steps
};

struct Resize {
  std::optional<double> t;  // else a second for each unit of change
  int interpolation = SlowDown;
  Action func_end;
};

struct Turn {
  double speed = 8, speed_pow = 0.75;  // seconds = (angle / speed) ^ speed_pow
  int interpolation = Both;
  std::optional<double> t;
  Action func_end;
};

struct Flight {
  std::optional<double> pos_x, pos_y;    // in the parent's space; what isn't given stays
  double speed = 3000, speed_pow = 0.5;  // seconds = (distance / speed) ^ speed_pow
  int interpolation = SlowDown;
  double pause = 0;
  std::optional<double> t;
  double overfly = 0;  // flies past its target by this share of the way, and comes back
  int overfly_interpolation = Both;
  std::optional<double> overfly_speed;
  Action overfly_func;  // as it turns back
  Action func_end;
};

// A group follows a wave that spreads from a point.
struct Wave {
  double x = 512, y = 384, speed = 1000;
  Action func_end;  // once all have ended
};

// A group starts one after another.
struct Row {
  double t_step_wait = 0;
  Action func_end;  // once all have ended
};

// Falls off the board, or with `reverse` back into its place. Speeds are in tenths of a unit for each
// twentieth of a second; what isn't given is left to chance.
struct Fall {
  std::optional<double> v_x, v_y, v_a;  // v_a: the whole turn
  double g = 40;
  double y_max = 1000, y_min = -200;  // it is over beyond these
  double scale = 1.1;
  bool reverse = false;
  Action func_end;  // for each object
};

}  // namespace how

class Anim {
 public:
  explicit Anim(Game& game);
  ~Anim();

  // Plays a sequence with its sound. With neither object nor sequence, the end comes at the next tick.
  void AnimPlay(const std::string& object, const std::string& sequence, Action end = {}, const std::string& sound = "");
  // What a thing does when it is touched before its time: it moves, and then the caption says what is needed.
  void Need(const std::string& object, const std::string& sequence, const std::string& caption = "",
            const std::string& sound = "");

  // `time` is for the whole way, so a glow cut short turns back at the same speed.
  double Light(const std::string& object, bool on, double most = 1, double time = 0.3, Action end = {});
  double Light(const std::string& object, bool on, Action end) { return Light(object, on, 1, 0.3, std::move(end)); }
  void SwitchByAlpha(const std::string& from, const std::string& to, double time = 0.5, bool even = false);

  double Scale(const std::string& object, double scale, const how::Resize& resize = {});
  double ScaleX(const std::string& object, double scale, const how::Resize& resize = {});
  double ScaleY(const std::string& object, double scale, const how::Resize& resize = {});
  double AngNorm(const std::string& object, double ang_end, const how::Turn& turn = {});  // the short way
  double Fly(const std::string& object, how::Flight flight);

  void ObjsLightWave(const Names& objs, bool on, const how::Wave& wave = {}, double most = 1, double time = 0.3);
  void AngNormWave(const Names& objs, double ang_end, const how::Wave& wave = {}, const how::Turn& turn = {});
  // This one ends, and answers, when the last object starts.
  double ScaleWave(const Names& objs, double scale, const how::Wave& wave = {}, const how::Resize& resize = {});
  void ObjsDrop(const Names& objs, const how::Row& row = {}, const how::Fall& fall = {});
  void ObjsDropWave(const Names& objs, const how::Wave& wave = {}, const how::Fall& fall = {});

  // The positions of a curl, for others to run.
  Keys Spiral(Point from, Point to, const how::Curl& curl = {}) const;

  // Sparks for 5 seconds, only inside the object's picture.
  void FxFind(const std::string& object, const std::string& res = "interface/resources/effects_ho");

 private:
  using Start = std::function<void(const std::string& object, const Action& end)>;
  Action whenAll(std::size_t count, Action end);  // to be called at the end of each member of a group
  double spread(const Names& objs, const how::Wave& wave, const Start& start);
  double resize(const std::string& object, Channel channel, Point now, double scale, const how::Resize& resize);
  void drop(const std::string& object, double pause, const how::Fall& fall, const Action& end);

  Game& game_;
  std::unique_ptr<ObjectPool> sparks_;
};

}  // namespace game
