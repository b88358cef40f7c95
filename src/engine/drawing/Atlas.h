#pragma once

#include <cstdint>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/drawing/Bitmap.h"
#include "engine/maths/Rect.h"
#include "engine/objects/Ref.h"

namespace engine {

// Glyphs and small pictures side by side on large pages, so that a whole canvas is drawn at once. The pages
// themselves are on the graphics card.
class Atlas {
 public:
  static constexpr int32_t side = 2048;  // of a page, in pixels

  // Which picture of a font or a texture is meant.
  struct Key {
    const Object* source;
    uint64_t variant;

    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Entry {
    int32_t page = 0;
    Rect area;               // in pixels; empty for a blank
    Vector2 offset;          // of a glyph, as in GlyphPicture
    bool isColored = false;  // a glyph that isn't to be tinted
  };
  // What the graphics card doesn't have yet.
  struct Upload {
    int32_t page, x, y;
    Bitmap bitmap;
  };

  // None if it has to be added.
  const Entry* Find(const Key& key) const;
  // A bitmap larger than a page is a blank.
  const Entry& Add(const Key& key, Bitmap bitmap, Vector2 offset = {}, bool isColored = false);

  // Before each picture. Nothing is taken out singly: when much has gathered, the atlas begins anew.
  void Tidy();
  void Clear();

  // Differs after each change.
  uint32_t Version() const { return version_; }
  int32_t PageCount() const { return pageCount_; }
  std::vector<Upload> TakeUploads() { return std::exchange(uploads_, {}); }

 private:
  struct Hash {
    size_t operator()(const Key& key) const;
  };
  struct Stored {
    Entry entry;
    Link<Object> source;  // the address of one that is gone may be another's by now
  };
  // A row of pictures of about one height.
  struct Shelf {
    int32_t page, top, height;
    int32_t used = 0;
  };

  Shelf& FindShelf(int32_t width, int32_t height);

  std::unordered_map<Key, Stored, Hash> entries_;
  std::vector<Shelf> shelves_;
  std::vector<Upload> uploads_;
  int32_t pageCount_ = 0;
  int32_t pageLimit_ = 0;  // 0 until it is known how many one picture needs
  uint32_t version_ = 0;
};

}  // namespace engine
