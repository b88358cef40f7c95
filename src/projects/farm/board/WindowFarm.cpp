#include "projects/farm/board/WindowFarm.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

DataFarm* WindowFarm::Farm() {
  if (!farm_) farm_ = GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

void WindowFarm::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage || permanent) return;
  const bool show = CheckPage(parameters.Get<Page>());
  if (show) {
    const Page back = parameters.Get<Page>(1);
    pageOnClose = back != Page::None ? back : defaultPageOnClose;
  }
  Show(show, parameters);
}

void WindowFarm::Describe(engine::Type& type) { type.Field("permanent", &WindowFarm::permanent); }
ENGINE_TYPE(WindowFarm)

}  // namespace Morvik
