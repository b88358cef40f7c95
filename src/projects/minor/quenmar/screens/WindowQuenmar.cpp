#include "projects/minor/quenmar/screens/WindowQuenmar.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "projects/minor/quenmar/data/DataQuenmar.h"
#include "ui/views/UTView.h"

namespace Morvik::UI::QUENMAR {

FARM::DataQuenmar* WindowQuenmar::Data() {
  if (!data_) data_ = GetDatas<FARM::DataQuenmar>(ReferenceType::Quenmar);
  return data_;
}

void WindowQuenmar::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage || permanent) return;
  const bool show = CheckPage(parameters.Get<Page>());
  if (show) {
    const Page back = parameters.Get<Page>(1);
    pageOnClose = back != Page::None ? back : defaultPageOnClose;
  }
  Show(show, parameters);
}

void WindowQuenmar::Describe(engine::Type& type) {
  type.Field("permanent", &WindowQuenmar::permanent);
  type.Field("view", &WindowQuenmar::view);
}
ENGINE_TYPE(WindowQuenmar)

}  // namespace Morvik::UI::QUENMAR
