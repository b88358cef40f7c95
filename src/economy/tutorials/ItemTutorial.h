#pragma once

#include <string>

#include "core/services/BehaviourBase.h"
#include "economy/tutorials/IItemTutorial.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

// Makes an element of the UI known to the tutorial, under the id by which steps name it.
class ItemTutorial : public BehaviourBase, public virtual IItemTutorial {
 public:
  std::string id;
  // Left out, it is its own.
  Ref<engine::Rectangle> rectTransform;
  // Without one it can't be raised above the tutorial's panel.
  Ref<engine::Canvas> canvas;

  std::string Id() override { return id; }
  engine::Rectangle* RectTransform() override;
  void SetCanvas(int32_t sortingLayerId, int32_t order) override { Sort({true, sortingLayerId, order}); }
  void ResetCanvas() override { Sort(ownSorting_); }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  struct Sorting {
    bool overrideSorting = false;
    int32_t sortingLayerId = 0;
    int32_t sortingOrder = 0;
  };

  void Sort(const Sorting& sorting);

  Sorting ownSorting_;
};

}  // namespace Morvik
