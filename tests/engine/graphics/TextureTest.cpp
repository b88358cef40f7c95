/*
 * Checks that pixels survive being written as PNG and read again, that bytes which are no usable
 * picture are refused with a telling message, and that an atlas finds sprites by their exact
 * names.
 */
#include "engine/graphics/Texture.h"

#include <gmock/gmock.h>

#include "engine/graphics/SpriteAtlas.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// Returns an empty string when decoding succeeds, so that a test expecting a message then fails.
std::string ErrorOf(const std::string& bytes) {
  try {
    Texture::Decode(bytes);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

TEST(Texture, ReadsWhatItWrites) {
  Client client;
  Texture* texture = Texture::Create(3, 2);
  // The values differ from byte to byte, so swapped rows or channels would show.
  for (size_t i = 0; i < texture->pixels.size(); i++) texture->pixels[i] = static_cast<uint8_t>(i * 10 + 5);
  Texture* read = Texture::Decode(texture->EncodePng());
  EXPECT_EQ(read->width, 3);
  EXPECT_EQ(read->height, 2);
  EXPECT_EQ(read->pixels, texture->pixels);
}

TEST(Texture, RefusesWhatItCantRead) {
  Client client;
  std::string png = Texture::Create(50, 50)->EncodePng();
  std::string huge = png;
  // Byte 16 is the highest byte of a PNG's width, so 50 becomes 16777216 + 50.
  huge[16] = 1;
  EXPECT_THAT(ErrorOf(png.substr(0, png.size() / 2)), testing::HasSubstr("broken"));
  EXPECT_THAT(ErrorOf(huge), testing::HasSubstr("16777266 x 50 pixels"));
  EXPECT_THAT(ErrorOf("GIF89a..."), testing::HasSubstr("neither"));
  EXPECT_THAT(ErrorOf(""), testing::HasSubstr("neither"));
  // Its first table claims to reach beyond the end.
  EXPECT_THAT(ErrorOf("\xff\xd8\xff\xe0\xff\xff 123456789"), testing::HasSubstr("broken"));
  EXPECT_ANY_THROW(Texture::Read("no such file.png"));
}

TEST(SpriteAtlas, FindsSpritesByName) {
  Client client;
  auto* atlas = New<SpriteAtlas>();
  atlas->texture = Texture::Create(8, 8);
  atlas->sprites.push_back({"coin", {0, 0, 4, 4}});
  atlas->sprites.push_back({"gem", {4, 0, 4, 4}});
  Sprite* gem = atlas->Find("gem");
  ASSERT_TRUE(gem);
  EXPECT_EQ(gem->area, (Rect{4, 0, 4, 4}));
  EXPECT_EQ(atlas->Find("gem"), gem);
  // The beginning of a name is not enough.
  EXPECT_FALSE(atlas->Find("ge"));
}

}  // namespace
}  // namespace engine
