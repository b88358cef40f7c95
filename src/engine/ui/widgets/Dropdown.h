#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Focus.h"
#include "engine/ui/canvas/Pointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Rectangle;
class TextGraphic;

// Shows one of several texts, and the list of all of them when it is clicked.
class Dropdown : public Control, public HandlesClick, public HandlesFocus {
 public:
  Ref<TextGraphic> caption;        // shows the chosen option
  Ref<Rectangle> list;             // seen while it is open; stands below this object
  Ref<Rectangle> item;             // in the list: copied for each option, with its text in the first label
  float tallestList = 544;         // where the list has a ScrollView, it is as high as its rows up to this
  engine::Event<int32_t> changed;  // inside the write that changed the index

  const std::vector<std::string>& Options() const { return options_; }
  void AddOptions(const std::vector<std::string>& options);
  // The index stays: to fill the list anew and choose the same place is no change.
  void ClearOptions() { options_.clear(); }
  int32_t Index() const { return index_; }
  void SetIndex(int32_t index);  // kept within the options
  // Writes the chosen option into the caption.
  void Refresh();

  bool IsOpen() const { return !items_.empty(); }
  void Open();
  void Close();

  void WhenClicked(const Pointer& pointer) override;
  void WhenFocused(bool focused) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenFieldsChanged() override { Refresh(); }
  void WhenDisabled() override { Close(); }

 private:
  bool IsWhole() const { return !IsDestroyed() && list && item; }
  void AddRow(size_t index);
  void FitList();
  void LiftList();

  std::vector<std::string> options_;
  int32_t index_ = 0;
  std::vector<Ref<Rectangle>> items_;
  Vector3 lift_;  // by which the open list was moved, so that it ends on the screen
};

}  // namespace engine
