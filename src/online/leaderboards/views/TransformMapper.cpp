#include "online/leaderboards/views/TransformMapper.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "engine/objects/Type.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"
#include "online/leaderboards/DataMember.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

namespace {

// Moves the list by a row if the player's is at its top: that would read as the first place.
void Uncover(engine::ScrollView* scroll, const engine::Rectangle* row, const engine::Rectangle* above) {
  constexpr float rounding = 1;
  const auto* view = As<engine::Rectangle>(scroll->content->Parent());
  if (view->PointToLocal(above->WorldCorners()[2]).y < view->Area().Max().y + rounding) return;
  const float step = above->LocalPosition().y - row->LocalPosition().y;
  scroll->content->SetAnchoredPosition(scroll->content->AnchoredPosition() - engine::Vector2{0, step});
}

}  // namespace

void TransformMapper::Init() {
  DataTop = ExtensionsBase::GetData<Morvik::DataTop>(ReferenceType::Tops, refId);
  if (!DataTop) return;
  rewards_ = DataTop->Reference() ? DataTop->Reference()->Rewards() : nullptr;
  if (!std::exchange(isBound_, true)) {
    if (button) button->clicked.Add(this, &TransformMapper::OnEnter);
    if (toggle) toggle->changed.Add(this, &TransformMapper::OnEnable);
  }
  Update();
}

void TransformMapper::Update() {
  ExtensionMethods::SafeSetGOstate(enterTab, !DataTop->Entered());
  ExtensionMethods::SafeSetGOstate(topTab, DataTop->Entered());
  Rebuild();
  if (!DataTop->Entered()) return;
  // First: this is a change of the record too, and not the one to wait for.
  DataTop->SaveLastPlace();
  if (items_.empty()) DataTop->OnChangedItem.Add(this, &TransformMapper::OnChanged);
}

void TransformMapper::OnChanged() {
  // A reply tells of its version before it brings its rows.
  if (!DataTop->Members()->Items().empty()) Rebuild();
}

void TransformMapper::OnEnter() {
  DataTop->Enter();
  ExtensionsBase::Reaction(StaticType::UI, Message::TournamentEnter);
  Update();
}

void TransformMapper::Rebuild() {
  if (!DataTop) return;
  if (DataTop->Entered() && parent) {
    for (IUIItem* item : std::exchange(items_, {})) {
      // Rows take their places among their siblings, so the old ones have to be gone.
      if (auto* row = As<engine::Component>(item)) engine::Scenes::DestroyNow(row->object);
    }
    myIndex_.reset();
    for (DataMember* member : DataTop->Members()->ItemsOf<DataMember>()) {
      if (member->IsMe) {
        if (auto* name = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, dataUserNameStringId))
          member->Nick = name->Value();
        myIndex_ = static_cast<int32_t>(items_.size());
      }
      items_.push_back(ExtensionMethods::Create(itemType, parent, {member, rewards_.Get()}));
    }
    OnEnable(true);
  }
  DataTop->OnChangedItem.RemoveAll(this);
  ExtensionMethods::SafeSetGOstate(loading, items_.empty());
}

void TransformMapper::OnEnable(bool enable) {
  if (!enable || !myIndex_ || !scroll) return;
  const auto place = [&](int32_t index) {
    auto* row = As<engine::Component>(items_[index].Get());
    return row ? As<engine::Rectangle>(row->transform) : nullptr;
  };
  BehaviourBase::Coroutines()->StartStaticCoroutine(
      this, ScrollLater(scroll, ScrollPosition(*myIndex_, static_cast<int32_t>(items_.size())),
                        place(*myIndex_), place(std::max(0, *myIndex_ - 1))));
}

float TransformMapper::ScrollPosition(int32_t index, int32_t count) {
  constexpr int32_t margin = 5;
  const int32_t ahead = index + margin;
  if (ahead <= margin) return 1;
  return ahead < count - margin ? 1 - static_cast<float>(ahead) / static_cast<float>(count) : 0;
}

// A short list may not show the row at that position. In its first frame a window has the full height of its
// list. `WindowFit` makes it lower in the second one, and in the third one that is laid out.
Routine TransformMapper::ScrollLater(Ref<engine::ScrollView> scroll, float position,
                                     Ref<engine::Rectangle> row, Ref<engine::Rectangle> above) {
  co_await NextFrame();
  co_await NextFrame();
  co_await FrameEnd();
  if (!scroll) co_return;
  scroll->SetVerticalPosition(position);
  scroll->Reveal(row);
  if (row && above) Uncover(scroll, row, above);
}

void TransformMapper::Describe(engine::Type& type) {
  type.Field("refId", &TransformMapper::refId);
  type.Field("parent", &TransformMapper::parent);
  type.Field("enterTab", &TransformMapper::enterTab);
  type.Field("topTab", &TransformMapper::topTab);
  type.Field("button", &TransformMapper::button);
  type.Field("loading", &TransformMapper::loading);
  type.Field("scroll", &TransformMapper::scroll);
  type.Field("toggle", &TransformMapper::toggle);
  type.Field("itemType", &TransformMapper::itemType);
  type.Field("dataUserNameStringId", &TransformMapper::dataUserNameStringId);
}
ENGINE_TYPE(TransformMapper)

}  // namespace Morvik
