// Films that are sketched: the children of a video act in it, and a few lines of its scene file say how.
//
//   <video name="vid_square_attack" look="street">
//     <sprite x="120" y="80" picture="things/statue"/>
//     <sprite x="900" y="150" picture="things/flying_dragon">
//       <key at="2"/> <key at="3" x="-900"/>
//       <key at="4" every="0.8" y="180"/>
//     </sprite>
//   </video>
//
// A key says how its object stands at a moment, and leaves out what has not changed. `at` counts the sentences that
// tell the film, so that pictures and words stay together: 2.5 is the middle of the second. A film without words goes
// from 1 to 2. Between keys an object glides, and before the first it isn't there; without any it simply stands. A key
// with `every` is a movement there and back, which goes on until then, or to the end, and takes so many seconds each
// time: wings, bells, waves. x and y count from the middle of the field.
#pragma once

#include "engine/object.h"

namespace engine {

// Puts all who act in it where they are after so many seconds. A film that has a picture of its own is not sketched.
void showFilm(Object& film, double seconds);

}  // namespace engine
