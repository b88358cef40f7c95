/*
 * Each time the window has been shown, the base class finishes its part first and CheckSetUp
 * follows; LogDrawing logs the kind of collection drawn.
 */
#include "ui/windows/WindowCollection.h"

#include "engine/objects/Type.h"

namespace Morvik {

void WindowCollection::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  CheckSetUp();
}

void WindowCollection::LogDrawing() {
  if (collectionType == CollectionType::Refs) engine::Log::Info("DRAW REFS", this);
  if (collectionType == CollectionType::Datas) engine::Log::Info("DRAW DATAS", this);
}

ENGINE_TYPE(WindowCollection)

}  // namespace Morvik
