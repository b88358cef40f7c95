#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/objects/ListRing.h"
#include "engine/objects/Ref.h"

namespace engine {

// A list that stays open while it is walked: for subscribers and others who are called in turn and who come
// and go meanwhile. The walk goes by place and reads the length anew at each step. So one that is added has
// its turn in the same walk, and one that is removed makes the next miss its own. One that is destroyed is
// skipped, but keeps its place until nobody walks the list: nobody else misses a turn for it.
template <class T>
class LiveList : public ListRing {
 public:
  // Behind all others; the same one may stand in it several times.
  void Add(T* item) {
    JoinClient();
    // Some never leave by themselves: their places are used again before the list grows.
    if (items_.size() == items_.capacity()) Tidy();
    items_.push_back(Ref<T>(item, detail::AnyKeeper()));
  }
  // The first place of the item.
  void Remove(T* item) {
    auto place = Find(item);
    if (place != items_.end()) items_.erase(place);
  }
  bool Contains(T* item) { return Find(item) != items_.end(); }
  // With those who are destroyed and still keep their place.
  int32_t Count() const { return static_cast<int32_t>(items_.size()); }

  template <class Function>
  void ForEach(Function function) {
    Walk walk(*this);
    for (size_t i = 0; i < items_.size(); i++) {
      if (T* item = items_[i].ToCall()) {
        function(item);
      } else {
        hasHoles_ = true;
      }
    }
  }

 protected:
  void Empty() override { std::vector<Ref<T>> last = std::move(items_); }
  size_t Living() const override {
    size_t count = 0;
    for (T* item : items_) count += item != nullptr;
    return count;
  }

 private:
  // Counts the walks that are under way; they may nest, and end by an error.
  struct Walk {
    explicit Walk(LiveList& list) : list(list) { list.walks_++; }
    ~Walk() {
      if (--list.walks_ == 0 && list.hasHoles_) list.Tidy();
    }
    LiveList& list;
  };

  auto Find(T* item) { return item ? std::find(items_.begin(), items_.end(), Link<T>(item)) : items_.end(); }
  void Tidy() {
    if (walks_) return;
    std::erase_if(items_, [](const Ref<T>& item) { return !item.Reach(); });
    hasHoles_ = false;
  }

  std::vector<Ref<T>> items_;
  int32_t walks_ = 0;
  bool hasHoles_ = false;
};

}  // namespace engine
