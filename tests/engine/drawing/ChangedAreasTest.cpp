/*
 * Tests that the areas changed between two pictures stay close to what really differs. Two
 * crossing bars are drawn in two colours, and the changed areas are added up.
 */
#include "engine/drawing/ChangedAreas.h"

#include <gtest/gtest.h>

#include "engine/drawing/Painter.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

TEST(ChangedAreas, DoNotGrowWhereTwoLongOnesCross) {
  const Client client;
  const auto cross = [](const Color& color) {
    DrawList list;
    list.width = list.height = 100;
    Atlas atlas;
    Painter painter(list, atlas);
    const uint32_t packed = Painter::Pack(color);
    painter.Draw({0, 50, 0}, {100, 0, 0}, {0, 4, 0}, packed, Painter::Blank());
    painter.Draw({50, 0, 0}, {4, 0, 0}, {0, 100, 0}, packed, Painter::Blank());
    return list;
  };
  float pixels = 0;
  for (const Rect& area : ChangedAreas::Between(cross(Color::Red()), cross(Color::Blue())))
    pixels += area.width * area.height;
  // Each bar covers 100 * 4 = 400 pixels, so 800 for both. One rectangle around the cross would be
  // 10000.
  EXPECT_GE(pixels, 800);
  EXPECT_LT(pixels, 1500);
}

}  // namespace
}  // namespace engine
