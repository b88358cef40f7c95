#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Client.h"

namespace engine {

// A list for the time of one call. It begins empty, with the memory that an earlier one has left to the
// client: so what runs in each frame allocates nothing.
template <class T>
class Scratch : public std::vector<T> {
 public:
  Scratch() {
    auto& spares = Client::Current().Of<Spares>().lists;
    if (spares.empty()) return;
    this->swap(spares.back());
    spares.pop_back();
  }
  Scratch(Scratch&&) = default;
  Scratch& operator=(Scratch&& other) {
    this->swap(other);
    return *this;
  }
  ~Scratch() {
    if (this->capacity() == 0) return;
    this->clear();
    Client::Current().Of<Spares>().lists.push_back(std::move(*this));
  }

 private:
  struct Spares {
    std::vector<std::vector<T>> lists;
  };
};

}  // namespace engine
