#include "projects/skelvane/hints/ExtensionsSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/Reference.h"
#include "data/references/ReferenceGetter.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

engine::Vector2 ExtensionsSkelvane::ToUIOnScreen(const engine::Vector3& point, const engine::Rect& rect,
                                                 float offset) {
  const engine::Vector2 view = ExtensionMethods::From3DToUI(point, BehaviourBase::MainCamera());
  return {view.x * rect.width, view.y * rect.height + offset};
}

bool ExtensionsSkelvane::GetRefNotNull(ReferenceGetter* getter, Reference*& result) {
  if (!getter || getter->referenceId == "hint.empty" || getter->referenceId == "hints.empty") return false;
  result = getter->GetRef<Reference>();
  return true;
}

ReferenceHint* ExtensionsSkelvane::HintNamed(const std::string& id) {
  auto* hints = ExtensionsBase::GetRefs<ReferenceHintsSkelvane>(ReferenceType::Hints);
  return hints ? As<ReferenceHint>(hints->Find(id)) : nullptr;
}

void ExtensionsSkelvane::SendHint(const std::string& id, engine::Transform* target) {
  if (ReferenceHint* hint = HintNamed(id))
    ExtensionsBase::Reaction(StaticType::UI, Message::SendHint, {target, hint});
}

void ExtensionsSkelvane::HideHint(const std::string& id) {
  if (ReferenceHint* hint = HintNamed(id))
    ExtensionsBase::Reaction(StaticType::UI, Message::HideHint, {hint});
}

}  // namespace Morvik
