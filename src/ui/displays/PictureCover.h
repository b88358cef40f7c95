#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

// Lets the picture on its object cover the whole parent in its own proportions. What is too much is cut off:
// its pivot and anchors, which should be equal, say which part stays.
class PictureCover : public BehaviourBase {
 public:
  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override { EachFrame(); }
  void EachFrame() override;

 private:
  Link<engine::Rectangle> rectangle_;
  Link<engine::Image> image_;
};

}  // namespace Morvik
