/*
 * Settles lists of small squares on an earlier list with a tolerance of one pixel and checks, by
 * left edges and by whole lists, which squares return to their old places.
 */
#include "engine/drawing/DrawList.h"

#include <gtest/gtest.h>

#include "engine/drawing/Painter.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// Squares of two pixels, by their left edges.
DrawList Squares(std::initializer_list<float> edges, const Color& color = Color::Green()) {
  DrawList list;
  list.width = list.height = 100;
  Atlas atlas;
  Painter painter(list, atlas);
  for (float edge : edges)
    painter.Draw({edge, 0, 0}, {2, 0, 0}, {0, 2, 0}, Painter::Pack(color), Painter::Blank());
  return list;
}

std::vector<float> Edges(const DrawList& list) {
  std::vector<float> edges;
  for (size_t i = 0; i < list.vertices.size(); i += 4) edges.push_back(list.vertices[i].position.x);
  return edges;
}

TEST(DrawList, TakesBackWhatHasMovedByLessThanAPixel) {
  const Client client;
  const DrawList before = Squares({10, 20, 30, 32});
  // A shift is judged for each square: 10.6 is 0.6 from 10 and goes back, 11.2 is 1.2 from 10 and
  // stays. In the third case 30.6 stays too, because its neighbour went 1.2 to 33.2 and doesn't
  // return.
  const struct {
    DrawList now;
    std::vector<float> settled;
  } cases[] = {
      {Squares({10.6f, 19.4f, 30.6f, 32.6f}), {10, 20, 30, 32}},
      {Squares({11.2f, 19.4f, 30, 32}), {11.2f, 20, 30, 32}},
      {Squares({10, 20, 30.6f, 33.2f}), {10, 20, 30.6f, 33.2f}},  // no gap opens between two that touch
      {Squares({10.6f, 30.6f, 32.6f}), {10, 30, 32}},             // one has gone
      {Squares({10, 20, 30, 32}, {0, 0.98f, 0, 1}), {10, 20, 30, 32}},
  };
  for (auto [now, settled] : cases) {
    now.Settle(before, 1);
    EXPECT_EQ(Edges(now), settled);
    // Equality covers colours as well, so a green of 0.98 must settle to the old one.
    EXPECT_EQ(now == before, settled == Edges(before));
  }
  DrawList darker = Squares({10, 20, 30, 32}, {0, 0.9f, 0, 1});
  darker.Settle(before, 1);
  EXPECT_FALSE(darker == before);
}

}  // namespace
}  // namespace engine
