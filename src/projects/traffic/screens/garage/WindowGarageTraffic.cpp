/*
 * Shows the cars as pages of cards with details of the selected one, and lets the player select
 * and buy them. The selection lives in the car collection: Select changes it there, and
 * OnChangeUnit, bound to the collection's change event, reads it back into selectedUnit_ and
 * redraws the parts in turn. UpdateRandomPurchase works out what the current page sells and at
 * what price. OnBuyClick uses that result, and isBuying_ blocks other selections by click until
 * Buy or AfterHide clears it.
 */
#include "projects/traffic/screens/garage/WindowGarageTraffic.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollPages.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "media/colors/IColorScheme.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemColorTraffic.h"
#include "projects/traffic/screens/garage/ItemGridTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"
#include "projects/traffic/screens/garage/UnitPreview.h"
#include "screens/shop/RandomPurchase.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/AnalyticsBase.h"
#include "ui/views/UTExtensions.h"
#include "world/flow/IGameManager.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::UI::TRAFFIC {

void WindowGarageTraffic::WhenStarted() {
  WindowCollection::WhenStarted();
  UTExtensions::SafeSetPress(splashCloseButton, this, &WindowGarageTraffic::OnSplashClose);
  UTExtensions::SafeSetPress(buttonNext, this, &WindowGarageTraffic::SelectNext);
  UTExtensions::SafeSetPress(buttonBuyRandom, this, &WindowGarageTraffic::OnBuyClick);
  UTExtensions::SafeSetComplete(buttonBuy, this, &WindowGarageTraffic::OnBuyCase);
  UTExtensions::SafeSetComplete(view, this, &WindowGarageTraffic::OnViewComplete);
  for (UTView* part : subViews)
    UTExtensions::SafeSetComplete(part, this, &WindowGarageTraffic::OnViewComplete);
}

void WindowGarageTraffic::WhenDisabled() {
  WindowCollection::WhenDisabled();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Actuate);
}

DataUnitsTraffic* WindowGarageTraffic::DataUnits() {
  // The subscription is tied to the first successful fetch, so later calls don't add the handler
  // again. If there is no collection yet, the next call tries once more.
  if (!dataUnits_) {
    dataUnits_ = GetDatas<DataUnitsTraffic>(referenceType);
    if (dataUnits_) dataUnits_->OnChangedCollection.Add(this, &WindowGarageTraffic::OnChangeUnit);
  }
  return dataUnits_;
}

void WindowGarageTraffic::AfterShow(const Params& parameters) {
  WindowCollection::AfterShow(parameters);
  // Money changes refresh the window too, because they decide whether the random purchase can be
  // paid. AfterHide removes this handler.
  ExtensionMethods::SafeSubscribe(dataMoney, this, &WindowGarageTraffic::OnChangeUnit);
  Start(SetSizes());
  // The language may have changed.
  for (const GridPage& page : gridPages_) page.Name();
  // Null differs from the selected car, so UpdatePreview loads the model again even when the
  // selection is the same as before.
  previewedUnit_ = nullptr;  // other windows use the preview too
  OnChangeUnit();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
  UTExtensions::SafeAnimate(subViews, UIAnimationEvent::Open);
}

void WindowGarageTraffic::AfterHide(const Params& parameters) {
  WindowCollection::AfterHide(parameters);
  if (!firstHideComplete) return;
  // The draw is stopped before the state is reset; if it ran on, it could light more cards and buy
  // a car after the window has gone.
  draw_.Stop();
  SetBuying(false);
  ExtensionMethods::SafeUnsubscribe(dataMoney, this, &WindowGarageTraffic::OnChangeUnit);
  // The player may leave while looking at a car he doesn't own. The last owned car he had selected
  // becomes current again.
  if (lastBoughtUnit_ && !lastBoughtUnit_->IsCurrent()) DataUnits()->SetCurrent(lastBoughtUnit_);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                           {std::string("garage"), RequestADSType::Interstitial});
}

void WindowGarageTraffic::OnSplashClose() {
  if (OnScreen()) Close();
}

void WindowGarageTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  // A finished click leads to the holding animation only on the main view, while a finished
  // opening does so on the sub views as well.
  if (event == UIAnimationEvent::Open || (event == UIAnimationEvent::Click && view == source))
    source->PlayAnimation(UIAnimationEvent::Hold);
}

// The pages

engine::Transform* WindowGarageTraffic::GetItemsParent(int32_t index) {
  // The index counts through the sorted list, so the cards must be created in that same order.
  const DataCollection::Records& cars = DataUnits()->ItemsSorted();
  auto* car = As<DataUnitTraffic>(cars.at(static_cast<size_t>(index)).Get());
  const PageUnlock kind = car->Reference()->page;
  // Counts the earlier cars of the same kind only, which gives this car's position within its
  // kind.
  const int64_t before = std::count_if(cars.begin(), cars.begin() + index, [kind](const Ref<Data>& other) {
    auto* reference = As<ReferenceUnitTraffic>(other->Reference());
    return reference && reference->page == kind;
  });
  // With nine cars to a page, a car with twelve of its kind before it gets 12 / 9 = 1, the second
  // page of that kind. When elementsAtPage is zero or less, a kind has a single page.
  GridPage& page = PageOf(kind, elementsAtPage > 0 ? before / elementsAtPage : 0);
  // Added before Name is called, because the page is named after its first car and would otherwise
  // still have none.
  page.cars.push_back(car);
  page.Name();
  return page.grid->transform;
}

void WindowGarageTraffic::GridPage::Name() const {
  grid->Initialize({kind, cars.empty() ? nullptr : cars.front().Get()});
}

// Finds the page with the given number, from zero, among those of one kind, and adds pages until
// it exists. Pages of other kinds don't count, since the number goes down only after the kind has
// matched. With one page of the kind and number 2, the search leaves 1, the loop adds two pages,
// and the last one is returned.
WindowGarageTraffic::GridPage& WindowGarageTraffic::PageOf(PageUnlock kind, int64_t number) {
  for (GridPage& page : gridPages_) {
    if (page.kind == kind && number-- == 0) return page;
  }
  for (; number >= 0; number--) AddPage(kind);
  return gridPages_.back();
}

void WindowGarageTraffic::AddPage(PageUnlock kind) {
  auto* page = ExtensionMethods::Create<ItemGridTraffic>(UIItemType::ItemGrid, itemsParent, {kind});
  page->object->name = "[" + engine::ToText(kind) + "]" + page->object->name;
  auto* toggle = engine::Instantiate(ResourcesLoader()->Load<engine::Toggle>(toggleItemPath),
                                     As<engine::Transform>(pageTogglesPlacer.Get()));
  toggle->SetGroup(pagesToggleGroup);
  toggle->changed.Add(this, &WindowGarageTraffic::OnPageTurned);
  // The page's place in this list is also its place in the scroll, which OnPageTurned relies on.
  // Adding a page may move the others in memory, so a pointer from CurrentPage must not be kept
  // across this call.
  gridPages_.push_back({kind, page, toggle, {}});
  // One column for each page, so that the pages lie side by side.
  if (grid) grid->SetColumns(static_cast<int32_t>(gridPages_.size()));
}

// The page whose toggle is on, or the first one while none is. Null means that there are no pages
// at all, and callers have to check for it.
const WindowGarageTraffic::GridPage* WindowGarageTraffic::CurrentPage() const {
  const auto page = std::ranges::find_if(gridPages_, [](const GridPage& p) { return p.toggle->Value(); });
  if (page != gridPages_.end()) return &*page;
  return gridPages_.empty() ? nullptr : &gridPages_.front();
}

// Searches the cards one by one. Null when no card shows the car, which Move allows for.
ItemUnitTraffic* WindowGarageTraffic::Card(DataUnitTraffic* car) const {
  for (IUIItem* item : items) {
    auto* card = As<ItemUnitTraffic>(item);
    if (card && card->DataUnit() == car) return card;
  }
  return nullptr;
}

Routine WindowGarageTraffic::SetSizes() {
  // Waits for the end of the frame, so that the parent's width and height are read after this
  // frame's layout.
  co_await FrameEnd();
  if (!grid) co_return;
  auto* room = As<engine::Rectangle>(grid->transform->Parent());
  // The cells are square. In automatic mode a parent of 900 by 600 gives an edge of 600, so a
  // whole page fits; without that mode or a parent, cellSize is used.
  const float edge =
      automaticCellSize && room ? std::min(room->Width(), room->Height()) : static_cast<float>(cellSize);
  grid->SetCellSize({edge, edge});
}

// What it shows

void WindowGarageTraffic::OnChangeUnit() {
  if (!OnScreen() || !DataUnits()) return;
  // The update methods below use selectedUnit_ without a check, so it must be set and found valid
  // before any of them runs.
  selectedUnit_ = DataUnits()->Current();
  if (!selectedUnit_) return;
  // Remembered for AfterHide, which falls back to it if the window is left on a car that isn't
  // owned.
  if (selectedUnit_->Bought) lastBoughtUnit_ = selectedUnit_;
  UpdateAll();
  UpdateTitle();
  UpdateCharacters();
  UpdateButtonsState();
  UpdateColors();
  UpdatePage();
  UpdatePreview();
}

void WindowGarageTraffic::OnPageTurned(bool isOn) {
  // Turning a page switches one toggle off and another on; only the one that goes on is handled,
  // so the work is done once.
  if (!isOn || !OnScreen()) return;
  // After a click on its mark.
  if (scrollSnap) scrollSnap->SetPage(static_cast<int32_t>(CurrentPage() - gridPages_.data()));
  UpdatePage();
}

// Both the random purchase and the next car depend on the current page, so they are refreshed when
// the page turns even though the selection stays.
void WindowGarageTraffic::UpdatePage() {
  UpdateRandomPurchase();
  const DataUnitTraffic* next = NextCar();
  // NextCar falls back to the first car of the page, which may be the selected one; the button
  // would then do nothing and is disabled.
  UTExtensions::SafeSetInteractable(buttonNext, next && next != selectedUnit_);
}

void WindowGarageTraffic::UpdateTitle() {
  const std::string key = legendaryStringKey + std::to_string(selectedUnit_->Rare());
  const engine::Color white = engine::Color::White();
  auto* scheme = OptionalServices::ByKey<IColorScheme>(StaticType::ColorSchemeSystem);
  // The same key gives the text and the colour of the rarity; without a colour scheme both titles
  // are white.
  const engine::Color color = scheme ? scheme->GetColor(key, white) : white;
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(key));
  ExtensionMethods::SafeSetColor(title, color);
  ExtensionMethods::SafeSetText(titleCarName,
                                ExtensionMethods::Translate(selectedUnit_->Reference()->GetString({"name"})));
  ExtensionMethods::SafeSetColor(titleCarName, color);
}

void WindowGarageTraffic::UpdateCharacters() {
  const auto lines = selectedUnit_->SettingsGrades->ItemsOf<DataSettingTraffic>();
  // Walks through the slots, not the stats: with four slots and three stats the last slot is
  // hidden, and stats beyond the number of slots are not shown.
  for (size_t i = 0; i < itemsCharacter.size(); i++) {
    if (!itemsCharacter[i]) continue;
    if (i < lines.size()) itemsCharacter[i]->Initialize({lines[i], selectedUnit_, static_cast<int32_t>(i)});
    itemsCharacter[i]->object->SetActive(i < lines.size());
  }
}

void WindowGarageTraffic::UpdateButtonsState() {
  const bool isBought = selectedUnit_->Bought;
  const bool isUnlocked = selectedUnit_->Unlocked();
  // The buying buttons need a car that is unlocked and not yet owned. The locked sign depends on
  // the lock alone, and the colours on ownership alone.
  ExtensionMethods::SafeSetGOstate(buttonsPlace, !isBought && isUnlocked);
  ExtensionMethods::SafeSetGOstate(colorsPlace, isBought);
  ExtensionMethods::SafeSetGOstate(lockedPlace, !isUnlocked);
  if (scrollSnap) scrollSnap->Refresh();
}

void WindowGarageTraffic::UpdateColors() {
  const auto colors = selectedUnit_->Colors->ItemsOf<DataColorTraffic>();
  ExtensionMethods::SafeSetGOstate(colorsObject, selectedUnit_->Bought && !colors.empty());
  // The list of items only grows. A car with fewer colours reuses the first items and hides the
  // rest, so changing cars doesn't create them again.
  if (itemsColors_.size() < colors.size()) itemsColors_.resize(colors.size());
  for (size_t i = 0; i < itemsColors_.size(); i++) {
    Ref<ItemColorTraffic>& item = itemsColors_[i];
    // Even positions go left and odd ones right: five colours put 0, 2 and 4 on the left and 1 and
    // 3 on the right. An item keeps its position when reused, so it never has to change its
    // parent.
    const bool isLeft = i % 2 == 0;
    if (i < colors.size() && item) item->UpdateData(colors[i], isLeft);
    if (i < colors.size() && !item)
      item = ExtensionMethods::Create<ItemColorTraffic>(
          UIItemType::ItemColor, isLeft ? colorsLeftParent : colorsRightParent, {colors[i], isLeft});
    ExtensionMethods::SafeSetGOstate(item, i < colors.size());
  }
  // Created once and without data; after that it is only shown or hidden, depending on whether the
  // car has colours left to buy.
  if (!textColorItem_ && colorsNewCaption)
    textColorItem_ = ExtensionMethods::Create<ItemColorTraffic>(UIItemType::ItemColor, colorsNewCaption);
  ExtensionMethods::SafeSetGOstate(textColorItem_, !selectedUnit_->Colors->AvailableToBuy().empty());
}

void WindowGarageTraffic::UpdateRandomPurchase() {
  // Both results are cleared first, so a page with nothing to sell leaves no candidates or price
  // from the page before.
  availableToBuy_.clear();
  refPrice_ = nullptr;
  if (const GridPage* page = CurrentPage()) {
    std::ranges::copy_if(page->cars, std::back_inserter(availableToBuy_), [](const auto& car) {
      return !car->Bought && car->Reference()->page == PageUnlock::Buy;
    });
  }
  // Parts are those of one car. A draw might spend them on another.
  const Ref<DataUnitTraffic> next = DataUnits()->NextLegendaryUnit();
  // When the next legendary car is among the candidates it becomes the only one, and OnBuyClick
  // then buys it without a draw.
  if (std::ranges::count(availableToBuy_, next) > 0) availableToBuy_ = {next};
  // The rarity of the first candidate sets the price for the whole purchase. A price is found only
  // when there is a candidate, so the use of front() below is covered by the test of refPrice_.
  if (!availableToBuy_.empty()) {
    for (const auto& [rare, price] : DataUnits()->PriceByRare()) {
      if (rare == availableToBuy_.front()->Rare()) refPrice_ = price;
    }
  }
  const bool isPayable = refPrice_ && refPrice_->Check(Payer(), 1);
  // The boxes turn the parts of a legendary car into the car themselves. Only who was cut off there has them
  // all in his hands.
  const bool isSold = refPrice_ && !availableToBuy_.front()->IsLegendary();
  // An ordinary purchase is shown even when the player can't pay and is merely disabled; a
  // legendary one appears only when he can.
  ExtensionMethods::SafeSetGOstate(buttonBuyRandom, isSold || isPayable);
  if (refPrice_) {
    ExtensionMethods::SafeSetText(priceText, refPrice_->GetAmountString(Payer()));
    ExtensionMethods::SafeSetSprite(priceIcon, refPrice_->GetSprite({}));
  }
  // A change of money can bring control here in the middle of a draw, so isBuying_ has to be
  // tested or the button would come back too early.
  UTExtensions::SafeSetInteractable(buttonBuyRandom, !isBuying_ && isPayable);
}

void WindowGarageTraffic::UpdatePreview() {
  auto* preview = As<Morvik::TRAFFIC::UnitPreview>(GameManager()->UnitPreview());
  if (!preview) return;
  // Set clears the preview and loads the model again, so it runs only when the car has changed.
  // The colour is cheaper and is applied every time, which also picks up a newly chosen one.
  if (previewedUnit_ != selectedUnit_) preview->Set(selectedUnit_);
  previewedUnit_ = selectedUnit_;
  preview->SetColor(selectedUnit_->Colors->Current());
}

// Another car

void WindowGarageTraffic::Reaction(Message message, const Params& parameters) {
  WindowCollection::Reaction(message, parameters);
  if (message == Message::ItemClick && OnScreen() && !isBuying_) Select(parameters.Get<DataUnitTraffic>());
}

// Changes only the collection and leaves the redrawing to OnChangeUnit.
void WindowGarageTraffic::Select(DataUnitTraffic* car) {
  if (car && DataUnits()) DataUnits()->SetCurrent(car);
}

// Looks on the current page for the owned car with the lowest order above the selected one. If
// orders 1, 3 and 4 are owned and 2 is not, 1 leads to 3, and 4 finds nothing higher and wraps
// round to 1. The car it wraps to is simply the first by order, owned or not.
DataUnitTraffic* WindowGarageTraffic::NextCar() const {
  const GridPage* page = CurrentPage();
  if (!page || !selectedUnit_) return nullptr;
  const auto order = [](DataUnitTraffic* car) { return car->Reference()->Order(); };
  DataUnitTraffic* first = nullptr;
  DataUnitTraffic* next = nullptr;
  for (DataUnitTraffic* car : page->cars) {
    if (!first || order(car) < order(first)) first = car;
    const bool isOwned = car->Bought && car->Reference()->page == PageUnlock::Buy;
    if (isOwned && order(car) > order(selectedUnit_) && (!next || order(car) < order(next))) next = car;
  }
  return next ? next : first;
}

void WindowGarageTraffic::SelectNext() {
  if (!isBuying_) Select(NextCar());
}

// For an advert, during which another car may be selected.
void WindowGarageTraffic::OnBuyCase() {
  if (!selectedUnit_ || selectedUnit_->Bought) return;
  // The callback holds the car that was selected at the press, so a later selection doesn't change
  // what the advert pays for.
  const auto take = [this, car = selectedUnit_](bool watched) {
    if (!watched) return ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
    car->BuyByADS();
    Select(car);
  };
  buyCarPriceADS->Pay(Payer(), {this, take}, 1);
}

// The random purchase

void WindowGarageTraffic::OnBuyClick() {
  if (isBuying_ || availableToBuy_.empty() || !refPrice_) return;
  // Set before the draw starts, so that a second press or a click on a card is ignored while the
  // light moves.
  SetBuying(true);
  // With one candidate there is nothing to draw, so it is bought at once.
  if (availableToBuy_.size() == 1) return Buy(availableToBuy_.front());
  // The handle is kept in draw_ so that AfterHide can stop the routine.
  Start(RandomBuyAnimation(), &draw_);
}

// A light jumps from card to card, more and more slowly; what is bought is drawn anew.
Routine WindowGarageTraffic::RandomBuyAnimation() {
  const std::vector<RandomPurchase::Pass> passes = RandomPurchase::Passes();
  for (const RandomPurchase::Pass& pass : passes) {
    Routine move = Move(pass.time, pass.count);
    co_await move;
  }
  Buy(ExtensionMethods::RandomElement(availableToBuy_));
}

// Lights one card at a time for the given number of jumps. The last car is passed on to the choice
// of the next one; it is local, so each pass starts without one. The loop ends early when fewer
// than two candidates are left.
Routine WindowGarageTraffic::Move(float time, int32_t count) {
  Ref<DataUnitTraffic> last;
  for (; count > 0 && availableToBuy_.size() > 1; count--) {
    last = RandomPurchase::Next(availableToBuy_, last);
    const Ref<ItemUnitTraffic> card = Card(last);
    if (card) card->SetLocked(false);
    co_await Seconds(time);
    // Puts the card back to the state of its own car. If the routine is stopped during the wait
    // this line is not reached, and SetBuying(false) resets the cards instead.
    if (card) card->UpdateData();
  }
}

void WindowGarageTraffic::Buy(DataUnitTraffic* car) {
  // Paying changes the money, which can run UpdateRandomPurchase and replace refPrice_, so the
  // price is held here for the whole purchase.
  const Ref<IPrice> price = refPrice_;
  // Read before paying, so the report carries the amount as it stood at the purchase.
  const double amount = price ? price->GetAmount(Payer(), 1) : 0;
  const bool isBought = car && price && car->Buy(price, Payer());
  // Done whether or not the purchase succeeded, since a failed one would otherwise leave the
  // window locked.
  SetBuying(false);
  if (!isBought) return;
  Select(car);
  PlaySound(buySound);
  AnalyticsBase::Report("buy_vehicle", New<engine::Dictionary>(engine::Dictionary{{"id", car->ReferenceId()},
                                                                                  {"price", amount}}));
}

void WindowGarageTraffic::SetBuying(bool state) {
  isBuying_ = state;
  if (unitsScroll) unitsScroll->SetEnabled(!state);
  UTExtensions::SafeSetInteractable(buttonBuy, !state);
  UTExtensions::SafeSetInteractable(buttonADSGetMoney, !state);
  // Ending a purchase doesn't simply switch the button on: the price is checked again, as the
  // money may no longer be enough for another.
  UTExtensions::SafeSetInteractable(buttonBuyRandom, !state && refPrice_ && refPrice_->Check(Payer(), 1));
  if (state) return;
  for (IUIItem* item : items) {
    if (item) item->Initialize({});  // a card may still be lit
  }
}

// Registers the fields that are set up from outside. What the window builds for itself, such as
// the pages, the colour items and the current selection, is left out.
void WindowGarageTraffic::Describe(engine::Type& type) {
  type.Field("itemsCharacter", &WindowGarageTraffic::itemsCharacter);
  type.Field("buttonsPlace", &WindowGarageTraffic::buttonsPlace);
  type.Field("colorsPlace", &WindowGarageTraffic::colorsPlace);
  type.Field("lockedPlace", &WindowGarageTraffic::lockedPlace);
  type.Field("buttonADSGetMoney", &WindowGarageTraffic::buttonADSGetMoney);
  type.Field("buttonBuy", &WindowGarageTraffic::buttonBuy);
  type.Field("buttonNext", &WindowGarageTraffic::buttonNext);
  type.Field("buyCarPriceADS", &WindowGarageTraffic::buyCarPriceADS);
  type.Field("buttonBuyRandom", &WindowGarageTraffic::buttonBuyRandom);
  type.Field("priceText", &WindowGarageTraffic::priceText);
  type.Field("priceIcon", &WindowGarageTraffic::priceIcon);
  type.Field("scrollSnap", &WindowGarageTraffic::scrollSnap);
  type.Field("unitsScroll", &WindowGarageTraffic::unitsScroll);
  type.Field("title", &WindowGarageTraffic::title);
  type.Field("titleCarName", &WindowGarageTraffic::titleCarName);
  type.Field("legendaryStringKey", &WindowGarageTraffic::legendaryStringKey);
  type.Field("toggleItemPath", &WindowGarageTraffic::toggleItemPath);
  type.Field("pageTogglesPlacer", &WindowGarageTraffic::pageTogglesPlacer);
  type.Field("pagesToggleGroup", &WindowGarageTraffic::pagesToggleGroup);
  type.Field("buySound", &WindowGarageTraffic::buySound);
  type.Field("dataMoney", &WindowGarageTraffic::dataMoney);
  type.Field("grid", &WindowGarageTraffic::grid);
  type.Field("automaticCellSize", &WindowGarageTraffic::automaticCellSize);
  type.Field("cellSize", &WindowGarageTraffic::cellSize);
  type.Field("elementsAtPage", &WindowGarageTraffic::elementsAtPage);
  type.Field("colorsLeftParent", &WindowGarageTraffic::colorsLeftParent);
  type.Field("colorsRightParent", &WindowGarageTraffic::colorsRightParent);
  type.Field("colorsNewCaption", &WindowGarageTraffic::colorsNewCaption);
  type.Field("colorsObject", &WindowGarageTraffic::colorsObject);
  type.Field("splashCloseButton", &WindowGarageTraffic::splashCloseButton);
  type.Field("view", &WindowGarageTraffic::view);
  type.Field("subViews", &WindowGarageTraffic::subViews);
}
ENGINE_TYPE(WindowGarageTraffic)

}  // namespace Morvik::UI::TRAFFIC
