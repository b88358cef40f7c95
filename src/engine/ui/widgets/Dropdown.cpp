/*
 * Runs a list of options that opens on a click and closes on a second click, a choice, lost focus
 * or being disabled. Open switches the list on, copies the item once for each option, fits the
 * height and lifts the list onto the screen; Close undoes this. The rows in items_ are what counts
 * as being open, so without options it never does. Calls into other components can change this one
 * midway, hence the repeated checks.
 */
#include "engine/ui/widgets/Dropdown.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"

namespace engine {

void Dropdown::AddOptions(const std::vector<std::string>& options) {
  options_.insert(options_.end(), options.begin(), options.end());
  Refresh();
}

void Dropdown::SetIndex(int32_t index) {
  // Without options the upper bound is 0, not -1.
  index = Maths::Clamp(index, 0, std::max(static_cast<int32_t>(options_.size()) - 1, 0));
  if (index_ == index) return;
  index_ = index;
  Refresh();
  // Comes last, so listeners find the index and the caption already written.
  changed(index);
}

void Dropdown::Refresh() {
  if (!caption) return;
  // Adding and clearing options leaves the index alone, so it may lie past the end; the caption is
  // then empty.
  auto place = static_cast<size_t>(index_);
  caption->SetText(place < options_.size() ? options_[place] : std::string());
}

// Switching on and copying call other components, which may close or destroy any part of this one.
void Dropdown::Open() {
  if (IsOpen() || !IsWhole()) return;
  list->object->SetActive(true);
  // Each AddRow appends one row. If something closes the list meanwhile, items_ is emptied, i no
  // longer matches its size, and the loop ends.
  for (size_t i = 0; i < options_.size() && i == items_.size() && IsWhole(); i++) AddRow(i);
  if (!IsWhole() || !list->object->IsActiveSelf()) return Close();
  if (IsOpen()) {
    FitList();
    LiftList();
  }
  if (IsWhole()) Client::Current().Of<Focus>().Select(object);
}

void Dropdown::AddRow(size_t index) {
  // A copy, as the calls below may lead to code that changes options_ and would leave a reference
  // dangling.
  const std::string option = options_[index];
  Rectangle* row = Instantiate(item, item->Parent());
  items_.push_back(row);
  row->object->SetActive(true);
  if (auto* label = row->object->GetBelow<TextGraphic>()) label->SetText(option);
  auto* button = row->object->GetBelow<Button>();
  if (!button) button = row->object->Add<Button>();
  button->clicked.Add(this, [this, index] {
    // The list closes first, so listeners of the change find it closed.
    Close();
    SetIndex(static_cast<int32_t>(index));
  });
}

void Dropdown::FitList() {
  auto* scroll = list->object->Get<ScrollView>();
  if (!scroll || !scroll->content) return;
  Client::Current().Of<Layout>().Settle();
  // Settling may have run other code, so both references are looked at again.
  if (!list || !scroll->content) return;
  list->SetSizeDelta({list->SizeDelta().x, std::min(scroll->content->Size().y, tallestList)});
  // Which brings the chosen row into view, wherever it stands.
  const auto steps = static_cast<float>(std::max<size_t>(items_.size() - 1, 1));
  // The top is 1 and the bottom 0: of five rows, index 1 gives 1 - 1 / 4 = 0.75. At least one step
  // is counted, so a single row doesn't divide by zero.
  scroll->SetVerticalPosition(1 - static_cast<float>(index_) / steps);
}

void Dropdown::LiftList() {
  Client::Current().Of<Layout>().Settle();
  if (!list) return;
  // Corner 0 is the lower left one. At a y of -30 the list is moved up by 30.
  const float below = -list->WorldCorners()[0].y;
  if (!(below > 0)) return;
  const Vector3 before = list->LocalPosition();
  list->SetPosition(list->Position() + Vector3{0, below, 0});
  // Kept in local coordinates, in which Close takes it back, since a scaled parent makes it differ
  // from the world distance.
  lift_ = list->LocalPosition() - before;
}

void Dropdown::Close() {
  // Emptied before anything is destroyed, so a Close that is called from within finds no rows to
  // destroy again.
  for (Rectangle* row : std::exchange(items_, {})) {
    if (row) Scenes::Destroy(row->object);
  }
  if (!list) return;
  // The lift is set to zero as it is taken back, so closing twice doesn't move the list twice.
  list->SetLocalPosition(list->LocalPosition() - std::exchange(lift_, {}));
  list->object->SetActive(false);
}

void Dropdown::WhenClicked(const Pointer&) {
  if (!interactable) return;
  if (IsOpen()) {
    Close();
  } else {
    Open();
  }
}

void Dropdown::WhenFocused(bool focused) {
  if (!focused) Close();
}

void Dropdown::WhenCreated() {
  if (item) item->object->SetActive(false);
  if (list) list->object->SetActive(false);
  Refresh();
}

void Dropdown::Describe(engine::Type& type) {
  type.Field("caption", &Dropdown::caption);
  type.Field("list", &Dropdown::list);
  type.Field("item", &Dropdown::item);
  type.Field("tallestList", &Dropdown::tallestList);
  type.Field("options", &Dropdown::options_);
  type.Field("index", &Dropdown::index_);
  type.Field("changed", &Dropdown::changed);
  type.Method("SetIndex", &Dropdown::SetIndex);
}
ENGINE_TYPE(Dropdown)

}  // namespace engine
