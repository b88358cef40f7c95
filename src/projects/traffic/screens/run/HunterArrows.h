#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Rectangle;
}

namespace Morvik {

// Shows where the hunters are who are out of sight: an arrow for each, at the edge of its rectangle.
class HunterArrows : public BehaviourBase {
 public:
  Ref<engine::Rectangle> arrow;  // the template of all; it points to the right

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  // False if he is within the rectangle.
  bool PointAt(const engine::Vector3& hunter, engine::Rectangle* mark) const;

  std::vector<Ref<engine::Rectangle>> arrows_;
};

}  // namespace Morvik
