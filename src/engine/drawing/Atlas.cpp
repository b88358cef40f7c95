/*
 * Packs bitmaps into rows, called shelves, on square pages and remembers where each one went. Find
 * looks a picture up; if it has none, Add places the bitmap and queues it for upload. Tidy empties
 * everything once the pages have outgrown their limit, after which pictures have to be added
 * again.
 */
#include "engine/drawing/Atlas.h"

namespace engine {

size_t Atlas::Hash::operator()(const Key& key) const {
  const size_t mixed = (reinterpret_cast<size_t>(key.source) ^ key.variant) * 0x9e3779b97f4a7c15;
  return mixed ^ mixed >> 29;
}

const Atlas::Entry* Atlas::Find(const Key& key) const {
  const auto found = entries_.find(key);
  return found != entries_.end() && found->second.source.Get() == key.source ? &found->second.entry : nullptr;
}

const Atlas::Entry& Atlas::Add(const Key& key, Bitmap bitmap, Vector2 offset, bool isColored) {
  Stored& stored = entries_[key] = {{0, {}, offset, isColored}, const_cast<Object*>(key.source)};
  // The blank entry stays stored, so Find returns it from now on.
  if (bitmap.pixels.empty() || bitmap.width > side || bitmap.height > side) return stored.entry;
  Shelf& shelf = FindShelf(bitmap.width, bitmap.height);
  const int32_t left = std::exchange(shelf.used, shelf.used + bitmap.width);
  stored.entry.page = shelf.page;
  stored.entry.area = {static_cast<float>(left), static_cast<float>(shelf.top),
                       static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)};
  uploads_.push_back({shelf.page, left, shelf.top, std::move(bitmap)});
  version_++;
  return stored.entry;
}

Atlas::Shelf& Atlas::FindShelf(int32_t width, int32_t height) {
  for (Shelf& shelf : shelves_) {
    // A bitmap 20 high accepts shelves from 20 to 38, which limits the wasted space.
    const bool suits = shelf.height >= height && shelf.height <= height + height / 2 + 8;
    if (suits && shelf.used + width <= side) return shelf;
  }
  height = (height + 7) / 8 * 8;
  // Without a shelf, top starts at the page's end, which forces the first page.
  int32_t top = shelves_.empty() ? side : shelves_.back().top + shelves_.back().height;
  if (top + height > side) {
    pageCount_++;
    top = 0;
  }
  return shelves_.emplace_back(Shelf{pageCount_ - 1, top, height});
}

void Atlas::Tidy() {
  // If the first picture took 2 pages, the fifth page clears the atlas.
  if (pageLimit_ == 0) pageLimit_ = 2 * pageCount_;
  if (pageCount_ > pageLimit_) Clear();
}

void Atlas::Clear() {
  entries_.clear();
  shelves_.clear();
  uploads_.clear();
  pageCount_ = pageLimit_ = 0;
  version_++;
}

}  // namespace engine
