#include "screens/start/PanelLanguageSwitcher.h"

#include <algorithm>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "screens/start/ItemLanguage.h"
#include "ui/lists/DragSnapper.h"
#include "ui/lists/UIItemType.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void PanelLanguageSwitcher::WhenStarted() {
  Build();
  UTExtensions::SafeSetPress(buttonNextLanguage, this, [this] { Turn(1); });
  UTExtensions::SafeSetPress(buttonPreLanguage, this, [this] { Turn(-1); });
}

void PanelLanguageSwitcher::WhenEnabled() {
  if (!Localizator()) return;
  const std::vector<DeviceLanguage>& available = Localizator()->GetAvailableLanguages();
  const auto current = std::ranges::find(available, Localizator()->CurrentLanguage());
  if (current != available.end()) curLangIndex_ = static_cast<int32_t>(current - available.begin());
  Apply(curLangIndex_);
}

void PanelLanguageSwitcher::Build() {
  if (!Localizator()) return;
  ListItem::DestroyAll(languages_);
  langDictionary_ = Localizator()->GetAvailableLanguages();
  for (DeviceLanguage language : langDictionary_) {
    if (language == Localizator()->CurrentLanguage()) curLangIndex_ = static_cast<int32_t>(languages_.size());
    languages_.push_back(ExtensionMethods::Create<ItemLanguage>(UIItemType::ItemLanguage, languageItemsRoot,
                                                                {language, langViewPort}));
  }
  if (snaperLanguage) snaperLanguage->SetItemCount(static_cast<int32_t>(languages_.size()));
}

void PanelLanguageSwitcher::Turn(int32_t steps) {
  const auto count = static_cast<int32_t>(languages_.size());
  if (count > 0) Apply((curLangIndex_ + steps + count) % count);
}

void PanelLanguageSwitcher::Apply(int32_t index) {
  if (langDictionary_.empty()) Build();
  if (snaperLanguage && index <= snaperLanguage->ItemCount()) {
    snap_.Stop();
    if (object->IsActive()) Start(Snap(index), &snap_);
  }
  if (index < std::ssize(langDictionary_)) Localizator()->SwitchTo(langDictionary_[index]);
  curLangIndex_ = index;
}

Routine PanelLanguageSwitcher::Snap(int32_t index) {
  co_await FrameEnd();
  snaperLanguage->SetItem(index);
}

void PanelLanguageSwitcher::Describe(engine::Type& type) {
  type.Field("buttonPreLanguage", &PanelLanguageSwitcher::buttonPreLanguage);
  type.Field("buttonNextLanguage", &PanelLanguageSwitcher::buttonNextLanguage);
  type.Field("languageItemsRoot", &PanelLanguageSwitcher::languageItemsRoot);
  type.Field("langViewPort", &PanelLanguageSwitcher::langViewPort);
  type.Field("snaperLanguage", &PanelLanguageSwitcher::snaperLanguage);
}
ENGINE_TYPE(PanelLanguageSwitcher)

}  // namespace Morvik
