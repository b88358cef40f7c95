/*
 * Keeps an icon in step with whether the quest collection has something completed, on top of what
 * the base checker does. UpdateBadge runs at creation, on each change of the collection and
 * whenever the base reports a change.
 */
#include "screens/hub/QuestsChecker.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/references/ReferenceType.h"
#include "economy/quests/DataQuests.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void QuestsChecker::WhenCreated() {
  FeatureChecker::WhenCreated();
  dataQuests_ = GetDatas<DataQuests>(ReferenceType::Quests);
  if (dataQuests_) dataQuests_->OnChangedCollection.Add(this, &QuestsChecker::UpdateBadge);
  // The subscription tells only of later changes, so the first state is set here.
  UpdateBadge();
}

void QuestsChecker::OnChanged() {
  FeatureChecker::OnChanged();
  UpdateBadge();
}

void QuestsChecker::UpdateBadge() {
  if (dataQuests_) ExtensionMethods::SafeSetGOstate(iconHasCompleted, dataQuests_->HasCompleted());
}

void QuestsChecker::Describe(engine::Type& type) {
  type.Field("iconHasCompleted", &QuestsChecker::iconHasCompleted);
}
ENGINE_TYPE(QuestsChecker)

}  // namespace Morvik
