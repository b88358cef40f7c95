/*
 * Gives UI elements their shared helpers: one-time setup, delayed actions, sounds and the drawing
 * of one item per record. Both DoDrawItems overloads walk the sorted list of a collection, skip
 * what isn't to be drawn and hand the rest to DrawItem, which completes the parameters and creates
 * the item. The DrawItems templates cast the results to the type asked for. Width and Height read
 * rectTransform, so Init must have run before them.
 */
#include "ui/pages/UIBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "data/records/DataCollection.h"
#include "data/references/IReference.h"
#include "data/references/ReferenceCollection.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "media/sound/ISounds.h"
#include "media/tweens/ITweenAnimation.h"

namespace Morvik {

void UIBase::Init() {
  // Guards only this body: an override's own steps run again at a second call unless it checks the
  // flag itself.
  if (inited) return;
  rectTransform = As<engine::Rectangle>(transform);
  inited = true;
}

DataTutorial* UIBase::DataTutorial() { return dataTutorial.GetData<Morvik::DataTutorial>(); }

bool UIBase::IsPlaying() { return engine::Client::Current().Of<engine::Device>().isPlaying; }

void UIBase::DelayedAction(float delay, const engine::Event<>& action) {
  ITweenAnimation* tweens = TweenEngine();
  // Without the tween engine the action is dropped, not called at once.
  if (!tweens) return;
  // The sequence holds nothing but the interval, so its completion comes when the delay is over.
  const int32_t wait = tweens->CreateSequence();
  tweens->AppendInterval(wait, delay);
  tweens->OnComplete(wait, action);
}

void UIBase::PlaySound(int32_t id) {
  if (id >= 0 && OptionalServices::Sounds()) Sounds()->Play(id, {});
}

// An item may add records while it is made, so both loops go by place.

std::vector<engine::Object*> UIBase::DoDrawItems(const std::type_info& itemClass, engine::Transform* parent,
                                                 DataCollection* collection, UIItemType type,
                                                 const Params& parameters) {
  std::vector<engine::Object*> items;
  // A null collection gives an empty list.
  for (int32_t i = 0; collection && i < std::ssize(collection->ItemsSorted()); i++) {
    Data* record = collection->ItemsSorted()[i];
    if (auto* reference = record->Reference(); !reference) {
      // A record without its reference is logged and left out; the others are still drawn.
      engine::Log::Error(record->ReferenceId() + " reference is null", this);
    } else if (reference->Draw()) {
      // The place counts skipped records too: if the second of three isn't drawn, the two items
      // get 0 and 2.
      items.push_back(DrawItem(itemClass, parent, type, parameters, record, i));
    }
  }
  return items;
}

std::vector<engine::Object*> UIBase::DoDrawItems(const std::type_info& itemClass, engine::Transform* parent,
                                                 ReferenceCollection* collection, UIItemType type,
                                                 const Params& parameters) {
  std::vector<engine::Object*> items;
  for (int32_t i = 0; collection && i < std::ssize(collection->ItemsSorted()); i++) {
    IReference* reference = collection->ItemsSorted()[i];
    // Here the reference itself decides, and is passed on as the item's record.
    if (reference->Draw())
      items.push_back(DrawItem(itemClass, parent, type, parameters, reference->AsObject(), i));
  }
  return items;
}

engine::Object* UIBase::DrawItem(const std::type_info& itemClass, engine::Transform* parent, UIItemType type,
                                 Params parameters, engine::Object* record, int32_t index) {
  // The parameters came by value, so what is added here doesn't reach the next item.
  parameters.Add(record);
  parameters.Add(index);
  return ExtensionMethods::DoCreate(itemClass, type, parent ? parent : GetItemsParent(index), parameters);
}

void UIBase::Describe(engine::Type& type) { type.Field("dataTutorial", &UIBase::dataTutorial); }

ENGINE_TYPE(UIBase)

}  // namespace Morvik
