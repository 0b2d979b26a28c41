// Places full of things, each with boards, hooks and floors where the hunts put theirs (the surfaces in their rows).
#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window::places {

namespace {

constexpr Colour kIron = rgb(0x3c4350);

// The bars split the window into bars + 1 equal gaps, so none lies on its edge and zero draws
// nothing. With left -645, width 130 and 4 bars they stand 26 apart, at -619, -593, -567 and -541.
void crossbars(Canvas& canvas, const Rect& window, int bars) {
  for (int i = 1; i <= bars; ++i) {
    const double x = window.left + window.width * i / (bars + 1);
    canvas.fill(stroke({x, window.top}, {x, window.top + window.height}, 8), kIron);
  }
}

}  // namespace

// Racks of wire on both sides, boards between them, hooks above and a counter below.
void newsstand(Canvas& canvas, std::uint32_t seed) {
  const Colour wall = rgb(0x53707a), frame = rgb(0x8d6142), top = rgb(0xc08d5c), wire = rgb(0xc7cfcc);
  boards(canvas, box(kWhole), wall, 58, seed);
  shine(canvas, {0, -60}, 620, kLamp, 0.35);
  // The racks run from -676 to -284 and from 284 to 676, mirrored about the middle, which leaves
  // -262 to 262 for the boards.
  for (const double left : {-676.0, 284.0}) {
    const Rect rack{left, -262, 392, 264};
    canvas.fill(box(rack, 8), mixed(wall, kShade, 0.55), 0.8);
    // Fifteen wires: the first stands 14 from the left edge, the last at 14 + 14 * 26 = 378, again
    // 14 from the edge of a rack 392 wide. Another width or step loses that even margin.
    for (double x = rack.left + 14; x < rack.left + rack.width; x += 26)
      canvas.fill(stroke({x, rack.top + 6}, {x, rack.top + rack.height}, 2), wire, 0.35);
    for (const double y : {-179.0, -94.0, -9.0}) {
      canvas.fill(box({rack.left - 4, y - 16, rack.width + 8, 5}, 2), wire, 0.9);
      canvas.fill(box({rack.left - 4, y, rack.width + 8, 9}, 3), wire);
    }
    // The frame comes after the wires because they run right down to the rack's lower edge, where
    // it covers their ends.
    canvas.fill(edge(box(rack, 8), 9), frame);
  }
  canvas.fill(box({-262, -262, 524, 264}, 4), mixed(wall, kShade, 0.6), 0.85);
  // Five posts from -262 to 262. The limit lies a little past the last one so that the post at 262
  // is still drawn.
  for (double x = -262; x < 270; x += 131) canvas.fill(box({x - 4, -262, 8, 264}), frame);
  for (const double y : {-262.0, -159.0, -39.0}) shelf(canvas, -266, 266, y, top, 10);
  canvas.fill(box({kLeft, -342, kWhole.width, 16}), frame);
  // The height of -330 lies inside the rail, which spans -342 to -326, so rail and hooks have to
  // be moved together.
  hooks(canvas, -660, 680, -330, rgb(0xd9d2c0));
  for (int i = 0; i < 24; ++i) {  // the awning
    const double x = kLeft + 58 * i;
    // The disc's radius of 29 is half the strip's width of 58, so it spans the strip exactly and
    // rounds off its lower edge.
    canvas.fill(either(box({x, kTop, 58, 36}), disc({x + 29, kTop + 34}, 29)), i % 2 ? rgb(0xeadfc4) : rgb(0xa8443f));
  }
  canvas.fill(below(86), mixed(frame, kShade, 0.5));
  // A panel is 436 wide and a post 16, together the spacing of 452, so the panels fill the space
  // between the posts exactly. The first runs from -676 to -240.
  for (const double x : {-684.0, -232.0, 220.0})
    canvas.fill(box({x + 8, 112, 436, 146}, 6), mixed(frame, kShade, 0.78));
  canvas.fill(box({kLeft, 172, kWhole.width, 10}), mixed(frame, kShade, 0.2));
  for (const double x : {-684.0, -232.0, 220.0, 672.0}) canvas.fill(box({x - 8, 100, 16, 170}), frame);
  canvas.fill(below(256), rgb(0x5f4a3e));
  shelf(canvas, kLeft, kRight, 80, top, 28);
}

// Glass above and behind, benches on both sides, a bed of earth between them and another one before the player.
void greenhouse(Canvas& canvas, std::uint32_t seed) {
  const Colour frame = rgb(0x6f8f7c), wood = rgb(0x9a7450), earth = rgb(0x5d4433);
  sky(canvas, rgb(0x8fb9a8), rgb(0xdfeccb), 80);
  hills(canvas, 40, 150, 80, rgb(0x9dbf94), seed);
  hills(canvas, 80, 110, 50, rgb(0x7aa578), seed + 2);
  shine(canvas, {-330, -250}, 460, kPale, 0.5);
  // A rafter starts where its upright ends, at i * 78, and spreads to i * 150 at the top, so the
  // roof seems to come towards the player. For i = 9 that is 702 at the back and 1350 above.
  for (int i = -9; i <= 9; ++i) {
    canvas.fill(stroke({i * 78.0, -190}, {i * 150.0, kTop}, 7), frame);
    canvas.fill(stroke({i * 78.0, -190}, {i * 78.0, 120}, 6), frame);
  }
  for (const double y : {-190.0, -60.0}) canvas.fill(box({kLeft, y, kWhole.width, 9}), frame);
  shelf(canvas, kLeft, kRight, -338, wood);
  for (double x = -150; x < 160; x += 42) canvas.fill(stroke({x, -196}, {x + 10, 40}, 5), wood);  // the trellis
  for (double y = -176; y < 30; y += 40) canvas.fill(stroke({-158, y}, {158, y}, 5), wood);
  // Across, the leaves use the indexes 0 to 69, and for the height 90 to 159. With one index for
  // both they would line up on a diagonal.
  for (int i = 0; i < 70; ++i)
    canvas.fill(disc({-165 + 330 * chance(i, seed), -200 + 230 * chance(i + 90, seed)}, 10 + 9 * chance(i + 9, seed)),
                i % 3 ? rgb(0x5d8a54) : rgb(0x7ba862), 0.9);
  ground(canvas, 96, rgb(0x8a7355), rgb(0x5b4a3a), seed);
  for (const int side : {-1, 1}) {
    // This is a left edge on both sides, so it can't be mirrored with side as the posts are. The
    // right bench begins at 178, clear of the bed's boards, which end at 168.
    const double left = side < 0 ? kLeft : 178;
    for (const double x : {200.0, 430.0, 650.0})
      canvas.fill(box({side * x - 9, -80, 18, 230}), mixed(wood, kShade, 0.25));
    for (const double y : {-84.0, 56.0}) shelf(canvas, left, left + 515, y, wood, 18);
  }
  boards(canvas, box({-168, 50, 336, 74}, 4), wood, 56, seed);
  // The earth reaches down to 56 and the boards begin at 50, so no gap opens between them.
  canvas.fill(box({-160, -6, 320, 62}, 24), earth);
  canvas.fill(below(160, 14, seed), earth);
  // The shifted seed gives the clods other places across than the leaves, which use the same
  // indexes with the plain seed.
  for (int i = 0; i < 90; ++i)
    canvas.fill(disc({-690 + 1380 * chance(i, seed + 4), 176 + 190 * chance(i + 200, seed)}, 5), rgb(0x7d5e45), 0.8);
  ray(canvas, {{-560, kTop}, {-380, kTop}, {120, 384}, {-240, 384}}, rgb(0xfdf6cf), 0.2, seed);
}

// The inside of a patrol wagon: benches along its sides, a rail with hooks below the roof, and shelves at the back.
void wagon(Canvas& canvas, std::uint32_t seed) {
  const Colour wall = rgb(0x66748c), wood = rgb(0x8b6a4b);
  inside(canvas, wall, rgb(0x7b6650), rgb(0x465064));
  boards(canvas, box(kBack), wall, 62, seed);
  for (const double y : {-262.0, 20.0}) canvas.fill(box({kBack.left, y, kBack.width, 12}), kIron, 0.8);
  // The rivets sit at -256 and 26, the middle of the bands 12 high that begin at -262 and 20. A
  // band that moves must take its row along.
  for (double x = -425; x < 440; x += 62)
    for (const double y : {-256.0, 26.0}) canvas.fill(disc({x, y}, 3.5), rgb(0xb9c0ca));
  paving(canvas, floorOf(), 0.2, 0, 0.45);
  // Multiplying x by side mirrors a shape. It also reverses the direction in which the corners run
  // round, so polygon() has to take both.
  for (const int side : {-1, 1}) {
    canvas.fill(polygon({{side * 512.0, -238}, {side * 650.0, -272}, {side * 650.0, -70}, {side * 512.0, -74}}), kIron);
    canvas.fill(polygon({{side * 522.0, -226}, {side * 640.0, -256}, {side * 640.0, -82}, {side * 522.0, -84}}),
                rgb(0xa9c4e2));
    // A Rect wants its left edge, so multiplying by side won't do: 515 to 645 on the right becomes
    // -645 to -515 on the left.
    crossbars(canvas, {side < 0 ? -645.0 : 515.0, -262, 130, 186}, 4);
    // The light starts at the lower edge of the glass and is painted before the bench, which
    // therefore covers it where they cross.
    canvas.fill(polygon({{side * 522.0, -84}, {side * 640.0, -82}, {side * 300.0, 384}, {side * 60.0, 384}}),
                rgb(0xa9c4e2), 0.13, 40);
    canvas.fill(polygon({{side * 693.0, 190}, {side * 330.0, 36}, {side * 330.0, 96}, {side * 693.0, 330}}),
                mixed(wood, kShade, 0.5));
    canvas.fill(polygon({{side * 693.0, 128}, {side * 372.0, 8}, {side * 318.0, 22}, {side * 693.0, 196}}), wood);
    for (const double y : {-134.0, -22.0}) shelf(canvas, side < 0 ? -430 : 150, side < 0 ? -150 : 430, y, wood, 12);
  }
  canvas.fill(box({-620, -332, 1240, 11}, 4), kIron);
  hooks(canvas, -600, 620, -322, rgb(0xc6ccd4));
  canvas.fill(box({-34, kTop, 68, 26}, 8), kLamp);
  shine(canvas, {0, -340}, 480, kLamp, 0.6);
}

// Behind a portrait, so its golden frame runs round the picture. Each of the six has a niche with velvet of their own.
void cabinet(Canvas& canvas, std::uint32_t seed) {
  const Colour walnut = rgb(0x74503a);
  constexpr std::array kVelvet{rgb(0x4f6d86), rgb(0x9a3d4c), rgb(0x3f8583),
                               rgb(0x8a6a35), rgb(0x6c5a94), rgb(0x5c8150)};
  boards(canvas, box(kWhole), walnut, 74, seed);
  shine(canvas, {0, 0}, 640, kLamp, 0.4);
  for (std::size_t i = 0; i < kVelvet.size(); ++i) {
    // The column comes from i % 3 and the row from i < 3. For i = 4, x is -457 + 457 = 0, the
    // floor 100 and the height 200, so the niche reaches from -100 down to 100.
    const double x = -457 + 457.0 * static_cast<double>(i % 3), floor = i < 3 ? -112 : 100, high = i < 3 ? 222 : 200;
    // The rounded box is much higher than a niche and the second box cuts it off at the floor, so
    // the upper corners stay round and the lower ones come out square. For that, high + grown must
    // stay below 410, where the lower rounding begins. Growing moves the sides and the top but not
    // the floor.
    const auto niche = [&](double grown) {
      return within(box({x - 200 - grown, floor - high - grown, 400 + 2 * grown, 500}, 90),
                    box({x - 200 - grown, floor - high - grown, 400 + 2 * grown, high + grown}));
    };
    // The larger niche goes first and the plain one over it, which leaves a golden rim 9 wide at
    // the sides and the top.
    canvas.fill(niche(9), kGold);
    canvas.fill(niche(0), mixed(kVelvet[i], kShade, 0.35));
    // The folds are cut to the niche because the outer ones would stick out at its rounded upper
    // corners.
    for (double fold = x - 170; fold < x + 190; fold += 48)
      canvas.fill(within(niche(0), stroke({fold, floor - high}, {fold + 6, floor}, 20)), kVelvet[i], 0.7, 16);
    shelf(canvas, x - 186, x + 186, floor - 94, mixed(walnut, kPale, 0.12), 12);
    shelf(canvas, x - 206, x + 206, floor, rgb(0x9a6f4c), 16);
  }
  canvas.fill(below(160), mixed(walnut, kShade, 0.45));
  shelf(canvas, kLeft, kRight, 240, rgb(0xa67a52), 20);
  // The wide dark band has to come before the narrow bright one on the same outline, or it would
  // cover it.
  for (const double grown : {30.0, 12.0})
    canvas.fill(edge(box({-683, -384, 1366, 768}, 12), grown), grown > 20 ? rgb(0x9b7434) : rgb(0xe3bb66));
  shine(canvas, {0, 90}, 300, kLamp, 0.3);
}

// A vault below a lighthouse. Steps come down along the wall, and the rest is food.
void pantry(Canvas& canvas, std::uint32_t seed) {
  const Colour stone = rgb(0x94826c), wood = rgb(0x94633c);
  stones(canvas, box(kWhole), stone, 78, 40, seed);
  std::vector<Point> stairs{{kLeft, 140}};
  constexpr int kSteps = 10;
  // Two points at one height make a tread 64 wide, and the next pair starts 20 higher. i = 0 gives
  // (-717, -54) and (-653, -54), i = 1 begins at (-652.9, -74). The loop includes kSteps, so there
  // are eleven treads, and the points must stay in this order to run round the outline.
  for (int i = 0; i <= kSteps; ++i) {
    const double x = -683 + 641.0 * i / kSteps, y = -54 - 200.0 * i / kSteps;
    stairs.push_back({x - 34, y});
    stairs.push_back({x + 30, y});
  }
  stairs.push_back({-12, 140});
  const Shape flight = polygon(stairs);
  stones(canvas, flight, mixed(stone, kPale, 0.28), 64, 20, seed + 1);
  // 64.1 and 20 are 641 / 10 and 200 / 10 worked out by hand. Whoever changes kSteps or the rise
  // above has to change them too, or the bright edges leave the treads.
  for (int i = 0; i <= kSteps; ++i)
    canvas.fill(box({-717 + 64.1 * i, -54 - 20.0 * i, 66, 7}, 2), mixed(stone, kPale, 0.6));
  canvas.fill(arch(-440, 92, 440, 128), mixed(stone, kShade, 0.72));  // under them
  canvas.fill(edge(arch(-440, 92, 452, 134), 12), mixed(stone, kPale, 0.4));
  // The floor begins at 120 and comes after the stairs, whose outline reaches down to 140, so no
  // gap shows at their foot.
  ground(canvas, 120, rgb(0x94805f), rgb(0x5e4d3b), seed, 0);
  paving(canvas, below(122), 0.2, 10);
  shelf(canvas, -660, -212, 66, wood);
  canvas.fill(box({28, -342, 700, 18}), wood);
  hooks(canvas, 60, 690, -326, rgb(0xd9d2c0));
  canvas.fill(box({78, -300, 640, 330}), kShade, 0.22, 20);
  for (const double x : {88.0, 380.0, 660.0}) canvas.fill(box({x, -324, 14, 400}), mixed(wood, kShade, 0.3));
  for (const double y : {-134.0, -29.0}) shelf(canvas, 80, kRight, y, wood);
  // The legs begin at 100, below the cloth's upper edge at 86, and are painted first so that the
  // cloth hides their tops.
  for (const double x : {-104.0, 350.0}) canvas.fill(box({x, 100, 18, 150}), mixed(wood, kShade, 0.3));
  const Shape cloth = polygon({{-134, 86}, {392, 86}, {400, 152}, {-142, 152}});
  canvas.fill(cloth, rgb(0xe9dfcb));
  // Stripes 22 wide and 44 apart run both ways and let the cloth show through, so they come out
  // darker where they cross. They overshoot the cloth and are cut to it because its sides slant.
  for (double x = -134; x < 400; x += 44) canvas.fill(within(cloth, box({x, 80, 22, 80})), rgb(0xb5524a), 0.55);
  for (const double y : {86.0, 130.0}) canvas.fill(within(cloth, box({-150, y, 560, 22})), rgb(0xb5524a), 0.45);
  shine(canvas, {130, 0}, 460, kLamp, 0.36);
}

// Old furniture, piled up to the roof.
void lumberroom(Canvas& canvas, std::uint32_t seed) {
  const Colour stone = rgb(0x8d8272);
  constexpr std::array kBrowns{rgb(0x6b4f3a), rgb(0x543e31), rgb(0x7a5c43)};
  stones(canvas, box(kWhole), stone, 84, 42, seed);
  ground(canvas, 120, rgb(0x7d6a55), rgb(0x4e4136), seed, 0);
  // The ray at the end starts from two corners of this window's pane, (-588, -278) and (-462,
  // -182), so window and light have to be moved together.
  canvas.fill(box({-600, -290, 150, 120}, 6), rgb(0x5a4c40));
  canvas.fill(box({-588, -278, 126, 96}, 3), rgb(0xf3e6bf));
  canvas.fill(stroke({-525, -278}, {-525, -182}, 7), rgb(0x5a4c40));
  canvas.fill(stroke({-588, -230}, {-462, -230}, 7), rgb(0x5a4c40));
  // A dark heap under the single pieces fills the gaps between them, where the wall would show
  // otherwise.
  canvas.fill(
      polygon({{-683, 200}, {-430, 20}, {-190, -120}, {-120, -190}, {130, -190}, {210, -110}, {430, 10}, {683, 200}}),
      rgb(0x3f3029), 0.95, 12);
  for (int i = 0; i < 46; ++i) {  // chests, chairs and wheels, the lowest in front
    // As i grows, the pieces come lower, spread wider and cover the earlier ones. For i = 23, down
    // is 0.5 and wide 420, so the piece stands at height 10 within 420 of the middle.
    const double down = i / 46.0, wide = std::lerp(150, 690, down);
    const Point at{(2 * chance(i, seed) - 1) * wide, std::lerp(-150, 170, down)};
    const Colour brown = kBrowns[static_cast<std::size_t>(i) % 3];
    const double size = 46 + 40 * chance(i + 60, seed);
    // i % 5 makes 10 wheels, 9 chairs and 27 chests out of the 46. The colour goes by i % 3, so no
    // kind is bound to one brown.
    if (i % 5 == 0) cartwheel(canvas, at, size * 0.8, brown);
    else if (i % 5 == 1) {
      // The factor of 0.8 draws the legs together: at size 50 they stand 35 from the middle above
      // and 28 below.
      for (const double x : {-0.7, 0.7})
        canvas.fill(stroke({at.x + x * size, at.y - size}, {at.x + x * size * 0.8, at.y + size}, 9), brown);
      for (const double y : {-0.8, -0.3, 0.2})
        canvas.fill(stroke({at.x - size * 0.7, at.y + y * size}, {at.x + size * 0.7, at.y + y * size}, 9), brown);
    } else {
      canvas.fill(box({at.x - size, at.y - size * 0.7, 2 * size, 1.4 * size}, 6), brown);
      canvas.fill(edge(box({at.x - size + 9, at.y - size * 0.7 + 9, 2 * size - 18, 1.4 * size - 18}, 4), 4), kShade,
                  0.35);
    }
  }
  canvas.fill(below(60), kShade, 0.25, 160);
  shelf(canvas, kLeft, kRight, -352, rgb(0x6a4f3b), 22);
  for (double x = -560; x < 600; x += 280)
    canvas.fill(polygon({{x, kTop}, {x + 26, kTop}, {x + 90, -330}, {x + 58, -330}}), rgb(0x5b4333));
  ray(canvas, {{-588, -278}, {-462, -182}, {420, 330}, {60, 384}}, rgb(0xfbeec2), 0.26, seed);
}

// A hayloft on both sides, with nails below it and stalls under that.
void barn(Canvas& canvas, std::uint32_t seed) {
  const Colour wood = rgb(0x9c6f48), beam = rgb(0x7a5436), straw = rgb(0xd9b45f);
  boards(canvas, box(kWhole), wood, 66, seed);
  // The step equals the 66 given to boards(), and the twenty places run from -627 to 627. Adding
  // 900 keeps the index for chance() above zero, 273 for the first.
  for (double x = -627; x < 680; x += 66)  // the day behind them
    if (chance(static_cast<int>(x) + 900, seed) > 0.35)
      canvas.fill(stroke({x, kTop}, {x, 130}, 4), rgb(0xffe9ac), 0.85, 3);
  canvas.fill(polygon({{kLeft, kTop}, {kRight, kTop}, {0, -470}}), beam);
  for (const int side : {-1, 1}) {
    // The lofts end at -162 and 162, exactly where the stone wall between them begins, so the
    // three belong together.
    const double left = side < 0 ? kLeft : 162, right = side < 0 ? -162 : kRight;
    canvas.fill(box({left, -330, right - left, 114}), kShade, 0.35);
    // The hay goes before the beam, which hides its lower part, and the loose straws go over the
    // beam. Place and colour use different seeds, so the shade doesn't follow the place along the
    // loft.
    for (int i = 0; i < 60; ++i) {  // hay, and what hangs over the edge
      const double x = std::lerp(left, right, chance(i, seed + 3)), y = -216 - 66 * chance(i + 70, seed);
      canvas.fill(disc({x, y}, 24 + 14 * chance(i + 9, seed)), mixed(straw, wood, 0.25 + 0.4 * chance(i, seed)), 0.9,
                  8);
    }
    shelf(canvas, left, right, -216, beam, 22);
    for (double x = left + 10; x < right; x += 23)
      canvas.fill(stroke({x, -212},
                         {x + 9 - 18 * chance(static_cast<int>(x) + 700, seed),
                          -186 + 16 * chance(static_cast<int>(x) + 800, seed)},
                         3),
                  straw);
    // The posts reach down to 160, but the boards of the stalls start at 40 and are painted
    // afterwards, so they stand in front.
    for (const double x : {190.0, 430.0, 670.0}) canvas.fill(box({side * x - 12, -200, 24, 360}), beam);
    boards(canvas, box({left, 40, right - left, 118}), mixed(wood, kShade, 0.25), 60, seed + 5);
    shelf(canvas, left, right, 40, mixed(beam, kPale, 0.15), 16);
  }
  stones(canvas, box({-162, -230, 324, 350}), rgb(0x9a8f80), 50, 30, seed);
  canvas.fill(box({-138, -180, 276, 300}, 4), kShade, 0.6);
  ground(canvas, 116, rgb(0xc79f58), rgb(0x8a6a3d), seed);
  for (int i = 0; i < 260; ++i) {
    const Point at{-690 + 1380 * chance(i, seed + 11), 126 + 250 * chance(i + 300, seed)};
    // The added 14 outweighs the scatter of 13 to either side, so a straw points to the right and
    // doesn't shrink to a dot.
    canvas.fill(stroke(at, {at.x + 26 * (chance(i, seed) - 0.5) + 14, at.y + 8 * (chance(i + 50, seed) - 0.5)}, 2.5),
                i % 3 ? straw : rgb(0x9b7a42), 0.8);
  }
  for (double x = -500; x < 700; x += 190)
    canvas.fill(polygon({{x, 110}, {x + 26, 110}, {x + 190, 384}, {x + 120, 384}}), rgb(0xffe9ac), 0.22, 14);
}

// Below the roof of a castle.
void attic(Canvas& canvas, std::uint32_t seed) {
  const Colour wood = rgb(0x8a7068), beam = rgb(0x6a5049), chest = rgb(0x94674a), sheet = rgb(0xd9d3cc);
  boards(canvas, box(kWhole), rgb(0xa08c86), 60, seed);
  for (const int side : {-1, 1}) {
    const Shape slope = polygon({{0.0, kTop}, {side * 693.0, kTop}, {side * 693.0, 40}});
    canvas.fill(slope, wood);
    // These lines run parallel, 92 apart, and end far outside: the last goes to 693 + 7 * 92 =
    // 1337, so they have to be cut to the slope. i = 0 is left out because the beam lies there.
    for (int i = 1; i < 8; ++i)  // boards along the slope
      canvas.fill(within(slope, stroke({side * i * 92.0, kTop}, {side * (693 + i * 92.0), 40}, 2.5)), kShade, 0.4);
    canvas.fill(stroke({0, kTop - 10}, {side * 700.0, 44}, 26), beam);
    canvas.fill(stroke({side * 350.0, kTop}, {side * 700.0, -180}, 20), beam);
  }
  canvas.fill(disc({0, -194}, 72), beam);
  canvas.fill(disc({0, -194}, 60), rgb(0xe6eef4));
  canvas.fill(stroke({0, -254}, {0, -134}, 7), beam);
  canvas.fill(stroke({-60, -194}, {60, -194}, 7), beam);
  shelf(canvas, -290, 290, -316, beam, 20);
  ground(canvas, 120, rgb(0x94796a), rgb(0x5f4c45), seed, 0);
  paving(canvas, below(122), 0.2, 0, 0.45);
  const auto drawers = [&](double left, double width, double top, int rows) {
    canvas.fill(box({left - 6, 112, width + 12, 26}), kShade, 0.4, 14);
    canvas.fill(box({left, top, width, 124 - top}, 4), chest);
    // What remains between the top and the foot at 124, less 18 for the margins, is shared among
    // the rows. With top -84 and 4 rows that is 190 / 4 = 47.5, of which a drawer takes 39.5 and
    // the gap 8.
    const double high = (124 - top - 18) / rows;
    for (int i = 0; i < rows; ++i) {
      canvas.fill(edge(box({left + 12, top + 16 + high * i, width - 24, high - 8}, 4), 3), kShade, 0.35);
      for (const double knob : {0.3, 0.7})
        canvas.fill(disc({left + width * knob, top + 12 + high * (i + 0.5)}, 5), kGold);
    }
    shelf(canvas, left - 8, left + width + 8, top, mixed(chest, kPale, 0.2), 12);
  };
  drawers(-140, 280, -84, 4);
  // The low chests reach in to -82 and 82 while the tall one ends at -140 and 140, so they overlap
  // it by 58 and must come after it to stand in front.
  for (const double left : {-402.0, 82.0}) drawers(left, 320, 36, 2);
  for (const int side : {-1, 1}) {  // sheets, half drawn aside
    canvas.fill(polygon({{side * 300.0, 34},
                         {side * 412.0, 32},
                         {side * 430.0, 128},
                         {side * 372.0, 116},
                         {side * 340.0, 132},
                         {side * 316.0, 90}}),
                sheet, 0.95);
    canvas.fill(stroke({side * 372.0, 40}, {side * 386.0, 120}, 6), kShade, 0.15, 8);
    canvas.fill(
        polygon(
            {{side * 520.0, 130}, {side * 560.0, -10}, {side * 640.0, -40}, {side * 693.0, 0}, {side * 693.0, 140}}),
        mixed(sheet, wood, 0.25), 0.95, 4);
    canvas.fill(stroke({side * 600.0, -10}, {side * 580.0, 130}, 10), kShade, 0.15, 14);
  }
  ray(canvas, {{-50, -230}, {40, -150}, {300, 384}, {-210, 384}}, rgb(0xeaf3fb), 0.26, seed);
}

// A cupboard without doors below the window of a shop, at night.
void cupboard(Canvas& canvas, std::uint32_t seed) {
  const Colour wood = rgb(0x75608e), dark = rgb(0x3b3150), pale = rgb(0x9a86b4);
  boards(canvas, box(kWhole), rgb(0x5d5072), 70, seed);
  canvas.fill(box({-640, kTop, 1280, 170}), rgb(0x26325c));
  for (int i = 0; i < 60; ++i)
    canvas.fill(
        disc({-630 + 1260 * chance(i, seed), kTop + 150 * chance(i + 70, seed)}, 1.4 + 1.8 * chance(i + 9, seed)),
        kPale, 0.9);
  shine(canvas, {330, -330}, 220, rgb(0xcfdcff), 0.45);  // the moon itself is one of the things to be found
  // Six posts make five panes of 256. They follow the stars and the glow so that the sky stays
  // behind them.
  for (double x = -640; x <= 640; x += 256) canvas.fill(box({x - 7, kTop, 14, 170}), pale);
  canvas.fill(box({-640, -318, 1280, 9}), pale);
  for (const int side : {-1, 1}) {
    canvas.fill(polygon({{side * 693.0, kTop}, {side * 560.0, kTop}, {side * 600.0, -230}, {side * 693.0, -230}}),
                rgb(0x8a3f5c), 0.95, 3);
    for (const double x : {600.0, 640.0})
      canvas.fill(stroke({side * x, kTop}, {side * (x + 16), -232}, 8), kShade, 0.2, 10);
  }
  shelf(canvas, kLeft, kRight, -224, pale, 22);
  canvas.fill(box({-668, -190, 1336, 330}, 8), wood);
  for (const int side : {-1, 1}) {
    const double left = side < 0 ? -640 : 164;
    // The shelves are 110 apart and the hollows 96 high, which leaves 14 of the wood between them.
    // The hollow is measured upwards from its shelf.
    for (const double y : {-102.0, 8.0, 118.0}) {
      canvas.fill(box({left, y - 96, 476, 96}, 4), dark);
      canvas.fill(box({left, y - 96, 476, 26}), kShade, 0.35, 20);
      shelf(canvas, left - 6, left + 482, y, pale, 12);
      // The label's middle is left + 238, half of the 476 that a hollow is wide.
      canvas.fill(
          polygon({{left + 206.0, y + 1}, {left + 270.0, y + 1}, {left + 270.0, y + 13}, {left + 206.0, y + 13}}),
          rgb(0xeadfc4));
    }
  }
  canvas.fill(box({-158, -178, 316, 306}, 6), dark);
  shine(canvas, {0, -40}, 260, kLamp, 0.55);
  canvas.fill(below(140), rgb(0x4a3d5e));
  shelf(canvas, kLeft, kRight, 244, rgb(0x7b6a8f), 20);
  ray(canvas, {{150, -224}, {420, -224}, {40, 384}, {-420, 384}}, rgb(0xcfdcff), 0.14, seed);
}

}  // namespace window::places
