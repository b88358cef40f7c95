/*
 * Registers an object in StaticContainer by explicit calls: Begin fills the slot of its
 * StaticType(), and End empties it and unsubscribes from the UI, if there is one.
 */
#include "core/StaticPattern.h"

#include "core/StaticContainer.h"

namespace Morvik {

void StaticPattern::Begin() { SaveInstance(); }

void StaticPattern::End() {
  DeleteInstance();
  if (IStatic* ui = StaticContainer::Get(StaticType::UI)) ui->RemoveSubscriber(this);
}

Morvik::StaticType StaticPattern::StaticType() { return StaticType::StaticPattern; }

void StaticPattern::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void StaticPattern::DeleteInstance() { StaticContainer::Set(StaticType(), nullptr); }

}  // namespace Morvik
