/*
 * Draws the panel's collection through UpdateAll once CheckSetUp accepts the fields, and logs the
 * number of records before an attempt to draw.
 */
#include "ui/lists/PanelCollection.h"

#include "core/debug/DebugTools.h"
#include "data/records/DataCollection.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PanelCollection::Draw(const Params&) {
  if (CheckSetUp()) UpdateAll();
}

void PanelCollection::LogDrawing() {
  // References are drawn without a line in the log.
  if (collectionType != CollectionType::Datas) return;
  if (DataCollection* records = GetDatas(referenceType)) {
    DebugTools::Log(this, DebugSubject::DEV1, "Draw: {0}", static_cast<int32_t>(records->Items().size()));
  }
}

ENGINE_TYPE(PanelCollection)

}  // namespace Morvik
