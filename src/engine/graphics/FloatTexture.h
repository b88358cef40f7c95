#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Color.h"

namespace engine {

// A table of numbers in the shape of a picture, four to a texel; its file is an OpenEXR picture. It holds the
// frames of a baked clip: see Material::Clip. Its texels are not written any more once it has been drawn.
class FloatTexture : public Asset {
 public:
  int32_t width = 0;
  int32_t height = 0;
  std::vector<Color> texels;  // row by row, as in the file

  // All numbers 0.
  static FloatTexture* Create(int32_t width, int32_t height);
  // From a file or its bytes. Raises an exception for one that is missing, broken or too large.
  static FloatTexture* Read(const std::string& file);
  static FloatTexture* Decode(const std::string& bytes);

  Color& At(int32_t column, int32_t row) { return texels.at(size_t(width) * row + column); }
  // The bytes of a file: channels R, G, B and A of 16 bits, compressed with ZIP.
  std::string EncodeExr() const;
};

}  // namespace engine
