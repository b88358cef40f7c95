#pragma once

#include "ui/lists/WithCollection.h"

namespace Morvik {

extern template class WithCollection<UIBase>;

// Draws a collection of records when it starts.
class PanelCollection : public WithCollection<UIBase> {
 public:
  // Nothing is drawn while a field is left open.
  virtual void Draw(const Params& parameters = {});

 protected:
  void WhenStarted() override { Draw(); }
  void LogDrawing() override;
};

}  // namespace Morvik
