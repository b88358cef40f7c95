#include "projects/skelvane/screens/markers/HintPanel.h"

#include <algorithm>
#include <cmath>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/hub/PanelTutorialSkelvane.h"
#include "projects/skelvane/screens/hud/ItemAbilitySkelvane.h"
#include "projects/skelvane/screens/hud/ItemWithDescriptor.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ItemHintInfo.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/lists/UIItemType.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void HintPanel::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  guide_ = engine::Client::Current().scenes.First<PanelTutorialSkelvane>(true);
}

void HintPanel::EachFrame() {
  if (alpha) alpha->alpha = MiniGameWindow::IsAnyOpen() ? 0 : 1;
}

void HintPanel::Reaction(Message message, const Params& parameters) {
  if (message != Message::HintBegin && message != Message::HintEnd) return;
  auto* hint = parameters.Get<ReferenceHint>();
  if (!hint || hint->positioningType != HintPositioningType::Context || hint->textKey.empty()) return;
  if (message == Message::HintEnd) return End(hint);
  Begin(hint, parameters.Get<engine::Transform>());
}

void HintPanel::Begin(ReferenceHint* hint, engine::Transform* point) {
  const std::string text = ExtensionMethods::Translate(hint->textKey);
  if (!bubbles_.contains(hint->Id()) && !pool_.empty()) {
    bubbles_.set(hint->Id(), pool_.front());
    pool_.erase(pool_.begin());
  }
  if (const Ref<ItemHintInfo>* bubble = bubbles_.find(hint->Id())) return (*bubble)->Show(point, text);
  bubbles_.set(hint->Id(),
               ExtensionMethods::Create<ItemHintInfo>(UIItemType::ItemHintInfo, transform, {point, text}));
}

void HintPanel::End(ReferenceHint* hint) {
  const Ref<ItemHintInfo>* bubble = bubbles_.find(hint->Id());
  if (!bubble) return;
  (*bubble)->Hide();
  pool_.push_back(*bubble);
  bubbles_.erase(hint->Id());
}

const std::vector<engine::Rect>& HintPanel::AreasClosedTo(const ItemHintInfo* bubble) {
  closed_.clear();
  const auto* layer = As<engine::Rectangle>(transform);
  const auto whole = layer->WorldCorners();
  corner_ = whole[0];
  unit_ = (whole[2].x - whole[0].x) / layer->Width();
  for (engine::Rectangle* neighbour : neighbours) {
    for (engine::Transform* child : neighbour->Children()) {
      if (!child->object->IsActive()) continue;
      if (auto* sign = child->object->Get<ItemContextSkelvane>()) {
        // The words may come while the bubble is there.
        for (const engine::Rect& part : sign->Areas(true)) closed_.push_back(part);
      } else {
        Close(child);
      }
      if (auto* icon = child->object->Get<ItemWithDescriptor>()) {
        Close(icon->descriptor);
        if (icon->nameTagSize) Close(icon->nameTagSize->transform);
      }
      // The key stands out over the edge of an ability or item.
      if (auto* ability = child->object->Get<ItemAbilitySkelvane>(); ability && ability->keyText)
        Close(ability->keyText->transform->Parent());
      // An alert has no size of its own.
      if (auto* alert = child->object->Get<ItemAlert>(); alert && !alert->IsHeart()) {
        Close(alert->button->transform);
        Close(alert->alertIcon->transform);
        if (alert->IsNameShown()) Close(alert->crier->transform);
        for (engine::Image* arrow : alert->directionalArrows) Close(arrow->transform);
      }
    }
  }
  if (guide_) {
    for (engine::Transform* part : guide_->Parts()) Close(part);
  }
  for (const int32_t team : {HuntTeams::survivors, HuntTeams::hunter}) {
    const auto* units = GameManager()->GetByTeam(team);
    if (!units) continue;
    for (IUnitController* unit : *units) {
      if (unit && unit->Transform()->object->IsActive()) closed_.push_back(AreaOf(unit));
    }
  }
  CloseWayAhead();
  for (const auto& [hint, other] : bubbles_) {
    if (other == bubble) break;
    if (other) closed_.push_back(other->Area());
  }
  return closed_;
}

// Where the arrow leads him, or he would run into what he can't see.
void HintPanel::CloseWayAhead() {
  constexpr float ahead = 260, width = 240;  // from the player
  const auto* way = engine::Client::Current().scenes.First<ObjectivePointer>();
  IUnitController* unit = LocalUnit::Current();
  if (!unit || !way || !way->pointer || !way->pointer->object->IsActive()) return;
  const float angle = way->pointer->LocalEulerAngles().z / engine::Maths::radiansToDegrees;
  const engine::Vector2 middle =
      AreaOf(unit).Center() + engine::Vector2{std::cos(angle), std::sin(angle)} * ahead;
  closed_.push_back({middle.x - width / 2, middle.y - width / 2, width, width});
}

engine::Rect HintPanel::AreaOf(IUnitController* unit) const {
  constexpr engine::Vector2 body = {110, 180};
  const engine::Vector2 place = ExtensionsSkelvane::ToUIOnScreen(
      unit->Transform()->Position() + engine::Vector3::Up(), As<engine::Rectangle>(transform)->Area(), 0);
  return {place.x - body.x / 2, place.y - body.y / 2, body.x, body.y};
}

void HintPanel::Close(engine::Transform* part) {
  const auto* rectangle = As<engine::Rectangle>(part);
  if (!rectangle || !rectangle->object->IsActive()) return;
  engine::Vector2 from = As<engine::Rectangle>(transform)->Size(), to = {};
  for (const engine::Vector3& corner : rectangle->WorldCorners()) {
    const engine::Vector2 place = (corner - corner_).XY() / unit_;
    from = {std::min(from.x, place.x), std::min(from.y, place.y)};
    to = {std::max(to.x, place.x), std::max(to.y, place.y)};
  }
  closed_.push_back({from.x, from.y, to.x - from.x, to.y - from.y});
}

void HintPanel::Describe(engine::Type& type) {
  type.Field("alpha", &HintPanel::alpha);
  type.Field("neighbours", &HintPanel::neighbours);
}
ENGINE_TYPE(HintPanel)

}  // namespace Morvik
