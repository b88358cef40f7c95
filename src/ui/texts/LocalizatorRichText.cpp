/*
 * Looks for missing and repeated text components in the labels, then hands over to the base class,
 * which subscribes and translates. The checks only log and drop no label.
 */
#include "ui/texts/LocalizatorRichText.h"

#include <algorithm>
#include <vector>

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void LocalizatorRichText::WhenStarted() {
  std::vector<engine::TextGraphic*> tranlated;
  for (const LocalizationLabelRichText& label : labels) {
    if (!label.text) {
      // Localize logs such a label too, but by its key; this message names the object that holds
      // it.
      engine::Log::Error(engine::Text::Format("Label {0} is null!!!", object->name), this);
    } else if (std::ranges::count(tranlated, label.Text())) {
      // The base class writes the labels in their order, so the last one decides what a shared
      // component shows.
      engine::Log::Error(engine::Text::Format("Label {0} is already localized!!! on object {1}",
                                              label.text->object->name, object->name),
                         label.text);
    } else {
      tranlated.push_back(label.text);
    }
  }
  LocalizatorRichTextNoUI::WhenStarted();
}

ENGINE_TYPE(LocalizatorRichText)

}  // namespace Morvik
