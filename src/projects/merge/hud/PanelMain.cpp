/*
 * Decides which parts of the main page are visible from the progress of the tutorials. At start
 * the current step sets the initial state; afterwards step-complete messages reveal further parts,
 * and page messages can show or hide the whole panel. The same step numbers also drive a separate
 * lesson about the trash, told apart by the id of the current tutorial. A routine refreshes the
 * advert ribbon once a second.
 */
#include "projects/merge/hud/PanelMain.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

namespace {

// The steps of the main tutorial whose completion shows a part.
constexpr int64_t goldStep = 1, nextUnitStep = 2, buttonsStep = 18;

// Matches any current tutorial whose id contains "delete"; without tutorial data the answer is no.
bool IsTrashLesson() {
  auto* tutorials = ExtensionsBase::GetDatas<DataTutorials>(ReferenceType::Tutorials);
  return tutorials && tutorials->CurrentTutorialID().find("delete") != std::string::npos;
}

}  // namespace

void PanelMain::WhenStarted() {
  dataUnits_ = GetDatas<DataUnitsMerge>(ReferenceType::Units);
  Start(CheckRibbon());
  const Morvik::DataTutorial* tutorial = DataTutorial();
  const int64_t step = tutorial ? tutorial->Step() : 0;
  // A part whose step is still under way stays hidden: at step 2 the gold panel shows, but the
  // next-unit bar needs step 3. Without a tutorial the step counts as 0, which hides all four.
  ExtensionMethods::SafeSetGOstate(goldPanel, step > goldStep);
  ExtensionMethods::SafeSetGOstate(nextUnitBar, step > nextUnitStep);
  ExtensionMethods::SafeSetGOstate(button1, step > buttonsStep);
  ExtensionMethods::SafeSetGOstate(button2, step > buttonsStep);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::Reaction(StaticType::UI, Message::RegisterResourceElements,
                           {GetData<DataResource>(ReferenceType::Resources, "resources.gold"), goldImage});
}

void PanelMain::Reaction(Message message, const Params& parameters) {
  if (message == Message::TutorialStepComplete) {
    OnStepComplete(parameters.Get<int64_t>());
  } else if (message == Message::SetPage) {
    // The first visit to a page brings a lesson of its own, in place of the one under way.
    if (buttonsBlocker && buttonsBlocker->object->IsActive() && !IsTrashLesson()) EndTrashLesson();
    if (page != Page::None) object->SetActive(parameters.Get<Page>() == page);
  }
}

void PanelMain::OnStepComplete(int64_t step) {
  if (step == goldStep) {
    // In the trash lesson, step 1 turns the blocker on and sets the larger size, and the return
    // keeps the gold panel out of it.
    if (IsTrashLesson()) return SetTrashLesson(true, {200, 400});
    ExtensionMethods::SafeSetGOstate(goldPanel, true);
  } else if (step == nextUnitStep) {
    // Step 2 ends that lesson and puts back the 140 by 300 size.
    if (IsTrashLesson()) return EndTrashLesson();
    ExtensionMethods::SafeSetGOstate(nextUnitBar, true);
  } else if (step == buttonsStep) {
    ExtensionMethods::SafeSetGOstate(button1, true);
    ExtensionMethods::SafeSetGOstate(button2, true);
  }
}

void PanelMain::SetTrashLesson(bool isOn, const engine::Vector2& size) {
  ExtensionMethods::SafeSetGOstate(buttonsBlocker, isOn);
  if (trashBack) trashBack->SetSizeDelta(size);
}

Routine PanelMain::CheckRibbon() {
  while (true) {
    // Polled, since nothing here listens for changes in what the player can buy.
    ExtensionMethods::SafeSetGOstate(fastBuyRibbon, HasUnitForAdvert());
    co_await Seconds(1);
  }
}

bool PanelMain::HasUnitForAdvert() {
  if (!dataUnits_) return false;
  for (Data* record : dataUnits_->Items()) {
    const ReferenceUnit* unit = As<DataUnitMerge>(record)->Reference();
    // One unit that meets both its advert requirement and its advert price is enough, so the
    // search stops there.
    if (unit->requirementAdsPriceUnit->Check(Payer()) && unit->priceAds->Check(Payer(), 1)) return true;
  }
  return false;
}

void PanelMain::Describe(engine::Type& type) {
  type.Field("page", &PanelMain::page);
  type.Field("button1", &PanelMain::button1);
  type.Field("button2", &PanelMain::button2);
  type.Field("goldPanel", &PanelMain::goldPanel);
  type.Field("nextUnitBar", &PanelMain::nextUnitBar);
  type.Field("buttonsBlocker", &PanelMain::buttonsBlocker);
  type.Field("trashBack", &PanelMain::trashBack);
  type.Field("goldImage", &PanelMain::goldImage);
  type.Field("fastBuyRibbon", &PanelMain::fastBuyRibbon);
  type.Field("effects", &PanelMain::effects);
}
ENGINE_TYPE(PanelMain)

}  // namespace Morvik
