/*
 * Collects the rectangle, graphic and group of a view or widget once, at construction, and answers
 * later requests from these.
 */
#include "ui/views/UTTweenable.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"

namespace RUDevuz {

UTTweenable::UTTweenable(engine::Rectangle* rect) : UTTweenable(rect, rect->object->Get<engine::Group>()) {}

// `graphic_` stays empty here, which is how IsGraphic tells a whole view from a widget.
UTTweenable::UTTweenable(engine::Rectangle* rect, engine::Group* group) : rect_(rect), group_(group) {}

// Reads through `graphic` at once, so it must not be null.
UTTweenable::UTTweenable(engine::Graphic* graphic)
    : rect_(As<engine::Rectangle>(graphic->transform)),
      graphic_(graphic),
      group_(graphic->object->Get<engine::Group>()) {}

engine::Image* UTTweenable::Image() { return As<engine::Image>(Graphic()); }

engine::Label* UTTweenable::Text() { return As<engine::Label>(Graphic()); }

engine::RichLabel* UTTweenable::TextTM() { return As<engine::RichLabel>(Graphic()); }

// Needs the rectangle to be still there; it isn't checked.
std::string UTTweenable::Name() { return rect_->object->name; }

}  // namespace RUDevuz
