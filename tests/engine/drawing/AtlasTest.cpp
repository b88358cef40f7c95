/*
 * Tests how the atlas places pictures on its pages, when it empties itself and when it forgets a
 * picture. Entries are added and found by a key of an owner and a number; with a null owner the
 * number alone tells them apart.
 */
#include "engine/drawing/Atlas.h"

#include <gtest/gtest.h>

#include "engine/graphics/Texture.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

Bitmap Blank(int32_t width, int32_t height) { return Bitmap::From(width, height, {}); }

TEST(Atlas, GivesEachPictureAPlaceOfItsOwn) {
  Atlas atlas;
  Random random(1);
  std::vector<Atlas::Entry> entries;
  for (uint64_t i = 0; i < 300; i++) {
    const Atlas::Entry added = atlas.Add({nullptr, i}, Blank(random.Int(1, 400), random.Int(1, 300)));
    const Rect& a = added.area;
    ASSERT_LE(std::max(a.Max().x, a.Max().y), Atlas::side);
    ASSERT_TRUE(std::none_of(entries.begin(), entries.end(), [&](const Atlas::Entry& other) {
      const Rect& b = other.area;
      // Two areas overlap when each begins before the other ends, on both axes. Touching edges are
      // allowed.
      return other.page == added.page && a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y &&
             b.y < a.Max().y;
    }));
    entries.push_back(added);
  }
  // Makes sure that the pictures above really filled more than one page.
  EXPECT_GT(atlas.PageCount(), 1);
  EXPECT_EQ(atlas.Find({nullptr, 7})->area, entries[7].area);
}

TEST(Atlas, BeginsAnewWhenMuchHasGatheredButNotForEachLargePicture) {
  Atlas atlas;
  auto fill = [&](uint64_t pages) {
    for (uint64_t i = 0; i < pages; i++) {
      for (uint64_t half : {2 * i, 2 * i + 1}) {
        // Two of these fit above each other but not side by side, so each turn of the outer loop
        // needs one page.
        if (!atlas.Find({nullptr, half}))
          atlas.Add({nullptr, half}, Blank(Atlas::side / 2 + 1, Atlas::side / 2));
      }
    }
    atlas.Tidy();
    return atlas.PageCount();
  };
  EXPECT_EQ(fill(1), 1);
  // Tidy empties the atlas here. The next call adds all six pictures again, and the same three
  // pages then stay.
  EXPECT_EQ(fill(3), 0);
  EXPECT_EQ(fill(3), 3);
  EXPECT_EQ(fill(3), 3);
}

TEST(Atlas, ForgetsThePicturesOfWhatIsGone) {
  Client client;
  Atlas atlas;
  const Atlas::Key key = {Texture::Create(1, 1), 0};
  atlas.Add(key, Blank(1, 1));
  EXPECT_TRUE(atlas.Find(key));
  client.Frame(0.02);
  EXPECT_FALSE(atlas.Find(key));
}

}  // namespace
}  // namespace engine
