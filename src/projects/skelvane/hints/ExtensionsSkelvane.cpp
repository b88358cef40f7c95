/*
 * Places world points in a UI rectangle and resolves hint getters, without any state of its own.
 */
#include "projects/skelvane/hints/ExtensionsSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "data/references/Reference.h"
#include "data/references/ReferenceGetter.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

engine::Vector2 ExtensionsSkelvane::ToUIOnScreen(const engine::Vector3& point, const engine::Rect& rect,
                                                 float offset) {
  const engine::Vector2 view = ExtensionMethods::From3DToUI(point, BehaviourBase::MainCamera());
  // The view is scaled first: x 0.5 in a width of 800 gives 400. The offset is added unscaled.
  return {view.x * rect.width, view.y * rect.height + offset};
}

bool ExtensionsSkelvane::GetRefNotNull(ReferenceGetter* getter, Reference*& result) {
  // Here `result` stays untouched, so callers set it to null beforehand.
  if (!getter || getter->referenceId == "hint.empty" || getter->referenceId == "hints.empty") return false;
  result = getter->GetRef<Reference>();
  return true;
}

}  // namespace Morvik
