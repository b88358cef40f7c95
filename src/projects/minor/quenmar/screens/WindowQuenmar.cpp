/*
 * Gives the windows their shared data, which Data looks up at its first call and asks for again
 * only while there is none.
 */
#include "projects/minor/quenmar/screens/WindowQuenmar.h"

#include "engine/objects/Type.h"
#include "projects/minor/quenmar/data/DataQuenmar.h"
#include "ui/views/UTView.h"

namespace Morvik::UI::QUENMAR {

FARM::DataQuenmar* WindowQuenmar::Data() {
  if (!data_) data_ = GetDatas<FARM::DataQuenmar>(ReferenceType::Quenmar);
  return data_;
}

void WindowQuenmar::Describe(engine::Type& type) { type.Field("view", &WindowQuenmar::view); }
ENGINE_TYPE(WindowQuenmar)

}  // namespace Morvik::UI::QUENMAR
