/*
 * Fills the resource bar from a list of resource ids and keeps one item per id for reuse. Init()
 * hides the items it already has, then ShowResource() creates or reinitialises those in the list;
 * Set() passes a list from outside, and a change to the Main or Base page brings back the default
 * one. Tutorial steps hold back the whole canvas at first and the premium item until later, with
 * an empty object in its place.
 */
#include "projects/merge/hud/PanelPlayer.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResources.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItem.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

struct LastPanelPlayer {
  Link<PanelPlayer> panel;
};

// The steps of the main tutorial whose completion shows the bar, and the premium currency.
constexpr int64_t barStep = 1, premiumStep = 27;

engine::SceneObject* ObjectOf(IUIItem* item) {
  auto* component = As<engine::Component>(item);
  return component ? component->object : nullptr;
}

}  // namespace

PanelPlayer* PanelPlayer::Instance() { return engine::Client::Current().Of<LastPanelPlayer>().panel; }

int64_t PanelPlayer::TutorialStep() {
  auto* main = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  return main ? main->Step() : 0;
}

void PanelPlayer::WhenCreated() {
  // Registered at creation, so Instance() can find the bar before it has started; until
  // dataResources_ is fetched in WhenStarted(), Set() does nothing.
  engine::Client::Current().Of<LastPanelPlayer>().panel = this;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PanelPlayer::WhenStarted() {
  empty_ = engine::SceneObject::Create<engine::Rectangle>("Empty", resourcesRoot);
  empty_->SetActive(false);
  dataResources_ = ExtensionsBase::GetDatas<DataResources>(ReferenceType::Resources);
  if (dataResources_) Init(dataResources_, dataResources_->Reference()->DefaultFilter());
  transform->SetSiblingIndex(INT32_MAX);
  // At step 1 the canvas is still off, and the message that step 1 is complete turns it on; from
  // step 2 it is enabled right here.
  if (canvas) canvas->SetEnabled(TutorialStep() > barStep);
}

void PanelPlayer::Reaction(Message message, const Params& parameters) {
  if (message == Message::TutorialStepComplete) {
    const auto step = parameters.Get<int64_t>();
    if (step == barStep && canvas) canvas->SetEnabled(true);
    if (step != premiumStep) return;
    if (const Ref<IUIItem>* item = resourceItems_.find(premium)) ObjectOf(*item)->SetActive(true);
    if (empty_) empty_->SetActive(false);
  } else if (message == Message::SetPage && dataResources_) {
    const Page page = parameters.Get<Page>();
    if (page == Page::Main || page == Page::Base)
      Init(dataResources_, dataResources_->Reference()->DefaultFilter());
  }
}

void PanelPlayer::Set(const std::vector<std::string>& filter) {
  if (dataResources_) Init(dataResources_, filter);
}

void PanelPlayer::Init(DataResources* resources, std::vector<std::string> filter) {
  if (filter.empty()) {
    for (Data* record : resources->Items()) {
      auto* resource = As<DataResource>(record);
      if (resource->Reference() && resource->Reference()->IsVisible())
        filter.push_back(record->ReferenceId());
    }
  }
  // Items outside the new list stay in the map, only hidden, so going from two ids to one and back
  // creates nothing new.
  for (auto [id, item] : resourceItems_) {
    if (item) ObjectOf(item)->SetActive(false);
  }
  for (size_t i = 0; i < filter.size(); i++) ShowResource(filter[i], static_cast<int32_t>(i));
  if (empty_) empty_->transform->SetSiblingIndex(1);
}

void PanelPlayer::ShowResource(const std::string& id, int32_t index) {
  auto* resource = As<DataResource>(dataResources_->Find(id));
  if (!resource || !resource->Reference()) return;
  const Params parameters = {resource, index};
  // This refers to the slot in the map, so a new item is stored as it is created. A failed
  // creation leaves a null entry, which is why Init() tests each one.
  Ref<IUIItem>& item = resourceItems_[id];
  if (item) {
    item->Initialize(parameters);
  } else {
    item = ExtensionMethods::Create(resource->Reference()->ItemType(), resourcesRoot, parameters);
  }
  if (!item) return;
  // At step 27 the premium item is initialised but hidden, and the placeholder is shown; at step
  // 28 the item itself appears.
  const bool isTooEarly = id.find(premium) != std::string::npos && TutorialStep() <= premiumStep;
  ObjectOf(item)->SetActive(!isTooEarly);
  if (isTooEarly && empty_) empty_->SetActive(true);
}

void PanelPlayer::Describe(engine::Type& type) {
  type.Field("resourcesRoot", &PanelPlayer::resourcesRoot);
  type.Field("canvas", &PanelPlayer::canvas);
  type.Field("premium", &PanelPlayer::premium);
}
ENGINE_TYPE(PanelPlayer)

}  // namespace Morvik
