#include "Compare.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/ReferenceLong.h"
#include "engine/content/Resources.h"
#include "engine/scene/Instantiate.h"
#include "ui/lists/ItemsFactory.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/UIBase.h"

namespace Morvik {

namespace {

// A list of 200 records, beside 200 copies of its item's template.
void DrawList(benchmark::State& state) {
  constexpr int32_t count = 200;
  engine::Client client{{.project = "hub"}};
  engine::SceneObject::Create("Factory")->Add<ItemsFactory>();
  auto* list = engine::SceneObject::Create<engine::Rectangle>("List")->Add<UIBase>();
  Ref<ReferenceLongs> records = New<ReferenceLongs>();
  for (int32_t i = 0; i < count; i++) {
    records->items.push_back(New<ReferenceLong>());
    records->items.back()->id = "longs." + std::to_string(i);
  }
  auto* original = engine::Resources::Load<engine::SceneObject>("UI/Items/ItemType/ItemParameterView");
  // Before anything starts, so that both sides pay for nothing but the making and the clearing.
  const auto clear = [&] {
    while (engine::Transform* item = list->transform->Child(0)) engine::Scenes::Destroy(item->object);
    client.Frame(0.02);
  };
  Compare(
      state, count,
      [&] {
        list->DrawItems(list->transform, records.Get(), UIItemType::ItemParameterView);
        clear();
      },
      [&] {
        for (int32_t i = 0; i < count; i++) Instantiate(original, list->transform);
        clear();
      });
}
COMPARISON(DrawList);

}  // namespace

}  // namespace Morvik
