#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

// A client's book of shared objects: records, dictionaries, assets and whatever else is made with New.
// It frees those without an owner when a frame ends.
class Records {
 public:
  ~Records();

  void Add(Object* object);
  void Remove(detail::Tether* tether);   // the object is being destroyed
  void Unowned(detail::Tether* tether);  // it lost its last owner
  // Frees what nobody owns, and what only that had owned.
  void Sweep();

  size_t Count() const { return living_.size(); }
  // The objects that are still held, each as its class and text.
  std::vector<std::string> Names() const;

  int32_t constructing = 0;  // shared objects whose constructor runs

 private:
  std::vector<detail::Tether*> living_;
  std::vector<detail::Tether*> unowned_;
};

}  // namespace engine
