/*
 * Draws a leaderboard as rows and then plays the player's rise through it. AfterShow reads the
 * request, Draw builds items_ in the order of the members and starts AnimatePlace, which adds
 * made-up rows at the end and lets Climb hold the player's row still while the list scrolls past
 * it. These steps share items_, so Draw stops the running routine before it replaces the rows.
 */
#include "online/leaderboards/views/WindowPlaceInformer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardPlaceContainer.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/widgets/ScrollView.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/ItemTop.h"
#include "ui/lists/UIItemType.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {

namespace {

constexpr int64_t mostInventedRows = 30;
constexpr float nearlyAtTheTop = 0.95f;

float HeightOnScreen(ItemTop* row) { return row->transform->Position().y; }

}  // namespace

WindowPlaceInformer::WindowPlaceInformer() : rowType(UIItemType::ItemTop) {}

void WindowPlaceInformer::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  auto* container = dataRewardsId.empty()
                        ? nullptr
                        : GetRef<ReferenceRewardPlaceContainer>(ReferenceType::RewardsPlace, dataRewardsId);
  reward_ = container ? container->Rewards() : nullptr;
  dataTop_ = parameters.Get<DataTop>();
  // A fall counts as no climb: -4 becomes 0. A negative delta_ would make AnimatePlace pick a row
  // above the player's.
  delta_ = std::max<int64_t>(parameters.Get<int64_t>(), 0);
  if (dataTop_ && dataTop_->Reference())
    ExtensionMethods::SafeSetText(caption, ExtensionMethods::Translate(dataTop_->Reference()->Id()));
  Draw();
  if (dataTop_) dataTop_->SaveLastPlace();
}

void WindowPlaceInformer::Draw() {
  animation_.Stop();
  for (ItemTop* row : std::exchange(items_, {})) {
    // Rows take their places among their siblings, so the old ones have to be gone.
    if (row) engine::Scenes::DestroyNow(row->object);
  }
  if (!dataTop_) return;
  ItemTop* own = nullptr;
  for (DataMember* member : dataTop_->Members()->ItemsOf<DataMember>()) {
    const int64_t climbed = member->IsMe ? delta_ : 0;
    auto* row = ExtensionMethods::Create<ItemTop>(rowType, parent, {member, climbed, reward_});
    if (!row) return;
    items_.push_back(row);
    if (member->IsMe) own = row;
  }
  if (own && scroll && itemParent && object->IsActive()) Start(AnimatePlace(own), &animation_);
}

void WindowPlaceInformer::InventRows() {
  auto* bots = OptionalServices::AIDispacther();
  // Each row is modelled on the one before it, so a last member with Place 9 is followed by 10, 11
  // and 12. They go into items_ alone, not into the DataTop.
  for (int64_t left = std::min(delta_, mostInventedRows); left > 0; left--) {
    DataMember* above = items_.back()->DataMember;
    auto* member = New<DataMember>(above->Serialize());
    member->Nick = bots ? ExtensionMethods::RandomElement(bots->Nicks()) : "";
    member->SetScore(std::max(0.0, above->Score() - ExtensionMethods::GetRandom(1, 5)));
    // The copied member may be the player himself, when he is last.
    member->IsMe = false;
    member->Place = above->Place + 1;
    member->PlayerId = engine::ToText(member->Place + 1);  // what a row without a nick is called
    items_.push_back(ExtensionMethods::Create<ItemTop>(rowType, parent, {member, reward_}));
  }
}

Routine WindowPlaceInformer::AnimatePlace(Ref<ItemTop> own) {
  co_await FrameEnd();
  InventRows();
  const int64_t place = std::ranges::find(items_, own) - items_.begin();
  const int64_t last = std::ssize(items_) - 1;
  // Happens when the player is last and delta_ is 0, so that nothing was invented. Climb needs the
  // row at place + 1.
  if (place == last) co_return;
  const int32_t home = own->transform->SiblingIndex();
  // Starts him as many rows down as he climbed, or at the end if there are fewer. With 10 members,
  // index 4 and delta_ 3, last is 12 and he goes to row 7; with delta_ 50, last is 39 and he goes
  // to row 39.
  own->transform->SetSiblingIndex(items_[place + std::min(delta_, last - place)]->transform->SiblingIndex());
  co_await FrameEnd();

  // Zero is the end of the list and 1 its top; Climb counts on from this zero.
  scroll->SetPosition({0, 0});
  co_await FrameEnd();

  // A list that fits into its view stays at its top, and there is nothing to climb.
  if (scroll->VerticalPosition() < nearlyAtTheTop) {
    Routine climb = Climb(own, items_[place + 1]);
    co_await climb;
  }
  own->SetPosition(own->DataMember->Place + 1);
  own->transform->SetParent(parent);
  own->transform->SetSiblingIndex(home);
  BringIntoView(own);
}

// A climb ends a little below the top of the list, which in a long one is several rows.
void WindowPlaceInformer::BringIntoView(ItemTop* row) {
  engine::Client::Current().Of<engine::Layout>().Settle();
  const auto top = [](engine::Transform* of) { return As<engine::Rectangle>(of)->WorldCorners()[1].y; };
  // With the row's top at 1500 and the view's at 1380, the rows move down by 120. A row below the
  // edge is left alone.
  const float beyond = top(row->transform) - top(scroll->view ? scroll->view.Get() : scroll->transform);
  if (beyond > 0) parent->SetPosition(parent->Position() - engine::Vector3{0, beyond, 0});
}

Routine WindowPlaceInformer::Climb(Ref<ItemTop> own, Ref<ItemTop> neighbour) {
  own->transform->SetParent(itemParent);
  own->transform->SetLocalPosition({0, 0, 0});
  own->SetPosition(own->DataMember->Place + mostInventedRows);
  co_await FrameEnd();  // the list closes the gap

  // Filled in the order of items_, so its back is the nearest row over the player's. The loop
  // keeps at least one, as it reads a number from it.
  std::vector<Ref<ItemTop>> above;
  for (ItemTop* row : items_) {
    if (HeightOnScreen(row) > HeightOnScreen(own)) above.push_back(row);
  }
  float position = 0;
  while (!above.empty() && HeightOnScreen(own) < HeightOnScreen(neighbour) &&
         scroll->VerticalPosition() < nearlyAtTheTop) {
    // At first several rows pass in one frame.
    while (above.size() > 1 && HeightOnScreen(above.back()) < HeightOnScreen(own)) above.pop_back();
    // With the defaults, 2000 pixels to go give 0.5 of the list a second. Under 200 pixels
    // minSpeed takes over, or the end would get slower and slower.
    const float speed = std::max(lerpSpeed * (HeightOnScreen(neighbour) - HeightOnScreen(own)), minSpeed);
    position = std::min(position + engine::Client::Current().clock.Delta() * speed, 1.0f);
    scroll->SetPosition({0, position});
    // Places already count the player above this row. If he belongs at Place 4, the next row has
    // Place 5, and right under it he is sixth: 5 + 1.
    own->SetPosition(above.back()->DataMember->Place + 1);
    co_await FrameEnd();
  }
}

void WindowPlaceInformer::Describe(engine::Type& type) {
  type.Field("parent", &WindowPlaceInformer::parent);
  type.Field("scroll", &WindowPlaceInformer::scroll);
  type.Field("itemParent", &WindowPlaceInformer::itemParent);
  type.Field("minSpeed", &WindowPlaceInformer::minSpeed);
  type.Field("lerpSpeed", &WindowPlaceInformer::lerpSpeed);
  type.Field("layoutGroup", &WindowPlaceInformer::layoutGroup);
  type.Field("caption", &WindowPlaceInformer::caption);
  type.Field("rowType", &WindowPlaceInformer::rowType);
  type.Field("dataRewardsId", &WindowPlaceInformer::dataRewardsId);
}
ENGINE_TYPE(WindowPlaceInformer)

}  // namespace Morvik
