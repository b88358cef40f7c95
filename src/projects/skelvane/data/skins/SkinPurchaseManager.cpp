/*
 * Keeps one skin of a list active by its index. Both forms of Set end in the one that takes an
 * index, which switches the old skin off and the new one on, and the debug keys go through it too.
 */
#include "projects/skelvane/data/skins/SkinPurchaseManager.h"

#include "engine/device/Input.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

UnitSkin* SkinPurchaseManager::CurrentSkin() const {
  // Also covers an index that lies beyond the list, not just the initial -1.
  return currentSkinIndex >= 0 && currentSkinIndex < std::ssize(skins) ? skins[currentSkinIndex].Get()
                                                                       : nullptr;
}

void SkinPurchaseManager::Set(const std::string& skinId) {
  const auto found = std::ranges::find_if(skins, [&](UnitSkin* skin) { return skin->id == skinId; });
  if (found == skins.end())
    return engine::Log::Error("Uncknown skinId in SkinPurchaseManager::Set(string) : \"" + skinId + "\"");
  Set(static_cast<int32_t>(found - skins.begin()));
}

void SkinPurchaseManager::Set(int32_t skinIndex) {
  if (skinIndex < 0 || skinIndex >= std::ssize(skins)) {
    return engine::Log::Error(
        engine::Text::Format("Wrong skinIndex in SkinPurchaseManager::Set(int) : \"{0}\"", skinIndex));
  }
  if (skinIndex == currentSkinIndex) return;
  // The old skin goes off first, so an object that both skins list ends up shown.
  if (UnitSkin* current = CurrentSkin()) current->SetActive(false);
  skins[skinIndex]->SetActive(true);
  currentSkinIndex = skinIndex;
}

// Appends to the list, leaving the existing skins and the current index alone. The 1 gives its
// single part one material entry.
void SkinPurchaseManager::Reset() { skins.push_back(New<UnitSkin>(defaultSkin, 1)); }

void SkinPurchaseManager::EachFrame() {
  if (!debug || skins.empty()) return;
  const engine::Input& input = engine::Client::Current().Of<engine::Input>();
  const auto count = static_cast<int32_t>(skins.size());
  // With three skins, 2 goes to 1, while 0 and the unset -1 both go to 3 - 1 = 2.
  if (input.WasPressed(engine::Key::O)) Set((currentSkinIndex > 0 ? currentSkinIndex : count) - 1);
  // With three skins, 2 wraps round to 0, and the unset -1 also gives 0.
  if (input.WasPressed(engine::Key::P)) Set((currentSkinIndex + 1) % count);
}

void SkinPurchaseManager::Describe(engine::Type& type) {
  type.Field("debug", &SkinPurchaseManager::debug);
  type.Field("skins", &SkinPurchaseManager::skins);
  type.Field("currentSkinIndex", &SkinPurchaseManager::currentSkinIndex);
}
ENGINE_TYPE(SkinPurchaseManager)

}  // namespace Morvik
