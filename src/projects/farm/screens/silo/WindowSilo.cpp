/*
 * Draws the silo as it stands and the offer of its next level, and buys that level. WhenStarted
 * subscribes UpdateUI to OnLevelBought and makes the level marks once. From then on each showing
 * and each purchase redraws the whole window through UpdateUI, which leaves the part about the
 * next level to ShowNext. Upgrade draws nothing itself and relies on that subscription.
 */
#include "projects/farm/screens/silo/WindowSilo.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "projects/farm/screens/FarmTexts.h"
#include "screens/wallet/PayableButton.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

namespace {

constexpr double minute = 60;

}  // namespace

DataFarm* WindowSilo::Farm() {
  // Looked up on first use and kept in farm_, so the order in which the other methods run doesn't
  // matter.
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

DataSilos* WindowSilo::Silos() { return Farm()->Silos(); }

void WindowSilo::WhenStarted() {
  Window::WhenStarted();
  // Outside play the window stays without handlers and marks.
  if (!IsPlaying()) return;
  Silos()->OnLevelBought.Add(this, &WindowSilo::UpdateUI);
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnUpgrade, this, &WindowSilo::Upgrade);
  MakeLevelMarks();
}

void WindowSilo::MakeLevelMarks() {
  for (DataSilo* level : Silos()->ItemsOf<DataSilo>()) {
    // Only levels with levelUp set get a mark, so an index into items_ is not the number of a
    // level. Since items_ and markedLevels_ grow together, the same index in both gives a mark and
    // its level, and UpdateUI counts on that.
    if (!level->Reference()->levelUp) continue;
    // The number of marks made so far is the index of the new one and also sets its place: x runs
    // 50, 200, 360, 530, so the gaps grow by 10 each time.
    const auto n = static_cast<int32_t>(items_.size());
    auto* mark = ExtensionMethods::Create<IUIItemRect>(UIItemType::ItemSilo, levelsParent, {n, level});
    // Each is a little larger than the one before.
    mark->Rect()->SetAnchoredPosition({static_cast<float>(n * (5 * n + 145) + 50), -75});
    items_.push_back(mark);
    markedLevels_.push_back(level);
  }
}

void WindowSilo::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateUI();
}

void WindowSilo::UpdateUI() {
  const int64_t grade = Silos()->CurrentGrade();
  // Grades count from zero and the icons from one: grade 0 loads the path that ends in "_1".
  const std::string path = Silos()->Reference()->SiloIconsPath() + "_" + std::to_string(grade + 1);
  iconMain->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(path));
  // The cast comes before the division to keep the fraction. Grade 0 gives 0.6, grade 5 gives 0.8
  // and grade 10 gives full size.
  const float size = static_cast<float>(grade) / 25 + 0.6f;
  iconMain->transform->SetLocalScale({size, size, 1});

  const std::string period = FarmTexts::UpTo(Silos()->CurrentSilo()->Reference()->period);
  description->SetText(engine::Text::Format(ExtensionMethods::Translate("silo_text"),
                                            "<color=#c8f58a>" + period + "</color>"));
  DataSilo* next = Silos()->NextSilo();
  btnUpgrade->object->SetActive(next);
  // The texts of a silo with nothing left to buy are set first, and ShowNext replaces them when
  // there is a next level. It must therefore run after these two lines.
  delta->SetText("");
  status->SetText(ExtensionMethods::Translate("silo_maxed"));
  if (next) ShowNext(next);
  for (int32_t i = 0; i < std::ssize(items_); i++) items_[i]->Initialize({markedLevels_[i].Get(), i});
}

void WindowSilo::ShowNext(DataSilo* next) {
  const int64_t rank = Farm()->Rank()->Current()->Level();
  // The rank has to be at least three above the current level: at level 3, rank 5 is too low and
  // rank 6 will do.
  const bool isReady = rank > Silos()->CurrentLevel() + 2;
  ReferencePriceResource* cost = next->Reference()->price;
  // The reference holds minutes: a delta of 30 is passed on as 1800 seconds.
  delta->SetText("+" + FarmTexts::Duration(minute * static_cast<double>(next->Reference()->delta), 1));
  // The button gets a null price until the rank suffices, while the price text and icon below show
  // the cost in both cases.
  IPrice* payable = nullptr;
  if (isReady) payable = cost;
  PayableButton::SetPrice(btnUpgrade, payable);
  status->SetText(isReady
                      ? ExtensionMethods::Translate("silo_readyToUpgrade")
                      : engine::Text::Format(ExtensionMethods::Translate("silo_levelRequirement"), rank + 1));
  price->SetText(engine::ToText(cost->GetAmount(Payer(), 1)));
  iconPrice->SetOverrideSprite(cost->GetSprite({}));
}

void WindowSilo::Upgrade() {
  // Taken before Buy, so that the sound belongs to the level being bought and not to the one after
  // it. It is null when there is none left, hence the test in the next line.
  DataSilo* next = Silos()->NextSilo();
  PlaySound(next && next->Reference()->levelUp ? soundLevelUp : soundUpgrade);
  Silos()->Buy(Payer());
}

void WindowSilo::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSilo::btnClose);
  type.Field("btnUpgrade", &WindowSilo::btnUpgrade);
  type.Field("description", &WindowSilo::description);
  type.Field("price", &WindowSilo::price);
  type.Field("delta", &WindowSilo::delta);
  type.Field("status", &WindowSilo::status);
  type.Field("iconPrice", &WindowSilo::iconPrice);
  type.Field("iconMain", &WindowSilo::iconMain);
  type.Field("levelsParent", &WindowSilo::levelsParent);
  type.Field("soundUpgrade", &WindowSilo::soundUpgrade);
  type.Field("soundLevelUp", &WindowSilo::soundLevelUp);
}
ENGINE_TYPE(WindowSilo)

}  // namespace Morvik
