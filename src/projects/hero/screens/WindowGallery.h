#pragma once

#include "ui/windows/Window.h"

namespace engine {
class LayoutSize;
}

namespace Morvik {

class DragSnapper;

// Base of the pages with a row of things, of which the chosen one is shown in detail.
class WindowGallery : public Window {
 public:
  Ref<DragSnapper> dragger;

  // For buttons beside the row.
  void OnScrollLeftSkins() { Scroll(-1); }
  void OnScrollRightSkins() { Scroll(1); }

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

  virtual engine::LayoutSize* Row() = 0;
  virtual int32_t Count() = 0;
  virtual void SelectAt(int32_t place) = 0;
  // One that the edge of the row cuts off.
  void BringIntoView(const UIBase* item);

  int32_t currentItem = 0;

 private:
  void UpdateMinimalContainerWidth();
  void Scroll(int32_t step);

  bool isHorizontal_ = false;
};

}  // namespace Morvik
