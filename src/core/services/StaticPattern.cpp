/*
 * Puts the object into StaticContainer under the key that the virtual StaticType returns, and
 * clears that key at the end, so a subclass that overrides StaticType gets its own key for both.
 */
#include "core/services/StaticPattern.h"

#include "core/services/ExtensionsBase.h"

namespace Morvik {

void StaticPattern::Begin() { SaveInstance(); }

void StaticPattern::End() {
  DeleteInstance();
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
}

Morvik::StaticType StaticPattern::StaticType() { return StaticType::StaticPattern; }

void StaticPattern::SaveInstance() { StaticContainer::Set(StaticType(), this); }

void StaticPattern::DeleteInstance() { StaticContainer::Set(StaticType(), nullptr); }

}  // namespace Morvik
