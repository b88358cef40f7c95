#pragma once

#include "core/messages/Subscriber.h"
#include "engine/maths/Vector2.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Image;
}

namespace Morvik {

class DataUnitsMerge;

// Shows the parts of the main page one after another, as the guide comes to them.
class PanelMain : public UIBase, public Subscriber {
 public:
  Morvik::Page page = Morvik::Page::None;  // the only one on which it is seen; None: it doesn't follow pages
  Ref<engine::Transform> button1;
  Ref<engine::Transform> button2;
  Ref<engine::Transform> goldPanel;
  Ref<engine::Transform> nextUnitBar;
  Ref<engine::Transform> buttonsBlocker;  // while the player learns to throw units away
  Ref<engine::Rectangle> trashBack;       // larger meanwhile
  Ref<engine::Image> goldImage;           // where gold flies to
  Ref<engine::Transform> fastBuyRibbon;   // some unit can be had for an advert
  Ref<engine::Transform> effects;         // those of the harbour play below it

  std::string Description() override { return "Panel Main"; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnStepComplete(int64_t step);
  void SetTrashLesson(bool isOn, const engine::Vector2& size);
  void EndTrashLesson() { SetTrashLesson(false, {140, 300}); }
  Routine CheckRibbon();
  bool HasUnitForAdvert();

  Link<DataUnitsMerge> dataUnits_;
};

}  // namespace Morvik
