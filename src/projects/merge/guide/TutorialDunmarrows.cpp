/*
 * Each of the three item calls throws NotImplemented whatever its argument, so a caller cannot
 * count on a null from GetTutorialItem for an unknown id.
 */
#include "projects/merge/guide/TutorialDunmarrows.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

void TutorialDunmarrows::AddTutorialItem(IItemTutorial*) {
  throw engine::NotImplemented("TutorialDunmarrows::AddTutorialItem");
}

void TutorialDunmarrows::RemoveTutorialItem(IItemTutorial*) {
  throw engine::NotImplemented("TutorialDunmarrows::RemoveTutorialItem");
}

IItemTutorial* TutorialDunmarrows::GetTutorialItem(const std::string&) {
  throw engine::NotImplemented("TutorialDunmarrows::GetTutorialItem");
}

ENGINE_TYPE(TutorialDunmarrows)

}  // namespace Morvik
