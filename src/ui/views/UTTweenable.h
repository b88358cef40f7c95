/*
 * Adapts a whole view or a single widget to the one interface through which tweens reach their
 * target.
 */
#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "ui/views/ITweenable.h"

namespace engine {
class RichLabel;
}

namespace RUDevuz {

class UTTweenable : public engine::Object, public virtual ITweenable {
 public:
  // A whole view.
  explicit UTTweenable(engine::Rectangle* rect);
  // Uses the group it is given, without looking for one on the object.
  UTTweenable(engine::Rectangle* rect, engine::Group* group);
  // A widget.
  explicit UTTweenable(engine::Graphic* graphic);

  engine::Image* Image() override;
  engine::Label* Text() override;
  engine::RichLabel* TextTM();
  engine::Graphic* Graphic() override { return graphic_; }
  engine::Rectangle* Rect() override { return rect_; }
  engine::Group* Group() override { return group_; }
  bool IsText() override { return !Image(); }
  bool IsGraphic() override { return graphic_; }
  std::string Name() override;

 private:
  // Set by each constructor, while the other two may stay empty.
  Link<engine::Rectangle> rect_;
  // Filled only by the constructor that takes a graphic; Image, Text and TextTM cast from it.
  Link<engine::Graphic> graphic_;
  Link<engine::Group> group_;
};

}  // namespace RUDevuz
