/*
 * Wraps the images and texts of a transform tree in new UTWidgets, parents before their children.
 */
#include "core/toolkit/UTToolBox.h"

#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/canvas/RichLabel.h"
#include "ui/views/UTView.h"

namespace Morvik {

void UTToolBox::GetFreeWidgets(engine::Transform* transform, std::vector<Ref<UTWidget>>& widgets) {
  for (engine::Transform* child : transform->Children()) {
    const engine::SceneObject* object = child->object;
    // Skips the whole branch, as the recursion below isn't reached.
    if (object->Get<UTView>()) continue;
    if (auto* image = object->Get<engine::Image>()) {
      widgets.push_back(New<UTWidget>(image));
    } else if (auto* richText = object->Get<engine::RichLabel>()) {
      widgets.push_back(New<UTWidget>(richText));
    }
    // Outside the chain above, so an object with an image and a label gives two.
    if (auto* text = object->Get<engine::Label>()) widgets.push_back(New<UTWidget>(text));
    GetFreeWidgets(child, widgets);
  }
}

}  // namespace Morvik
