#include "Compare.h"
#include "engine/device/Input.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/widgets/ScrollView.h"

namespace engine {
namespace {

// A scroll view with a list of items, each a row of two labels over a picture.
struct Page {
  explicit Page(int items) {
    Transform* canvas = SceneObject::Create<Rectangle>("Canvas")->Add<Canvas>()->transform;
    SceneObject* view = SceneObject::Create<Rectangle>("View", canvas);
    view->Add<Image>();
    SceneObject* list = SceneObject::Create<Rectangle>("List", view->transform);
    list->Add<Column>()->SetFill(true, false);
    list->Add<SizeFitter>();
    view->Add<ScrollView>()->content = static_cast<Rectangle*>(list->transform);
    for (int i = 0; i < items; i++) {
      SceneObject* item = SceneObject::Create<Rectangle>("Item", list->transform);
      item->Add<Image>();
      item->Add<Row>();
      for (const char* text : {"Name", "1,250"}) {
        labels.push_back(SceneObject::Create<Rectangle>("Label", item->transform)->Add<Label>());
        labels.back()->SetText(text);
      }
    }
    client.Frame(0.02);
  }

  Client client;
  std::vector<Label*> labels;
};

// A frame in which one text of 500 items changes its height, beside one in which nothing does.
void OneOf500ItemsChanges(benchmark::State& state) {
  Page page(500);
  int64_t work = page.client.Of<Layout>().Work(), frames = 0;
  Compare(
      state, 1,
      [&] {
        frames++;
        page.labels[500]->SetText(frames % 2 ? "Two\nlines" : "One line");
        page.client.Frame(0.02);
      },
      [&] { page.client.Frame(0.02); });
  state.counters["laidOut"] = static_cast<double>(page.client.Of<Layout>().Work() - work) / frames;
}
COMPARISON(OneOf500ItemsChanges)->Name("Layout/OneOf500ItemsChanges");

// A frame over 2,000 widgets of which none changes, while the mouse moves over them, beside an empty
// client's.
void NothingOf2000WidgetsChanges(benchmark::State& state) {
  Page page(667);
  Client empty;
  int64_t work = page.client.Of<Layout>().Work();
  float x = 0;
  Compare(
      state, 1,
      [&] {
        page.client.Of<Input>().MoveMouse({x = 500 - x, 900});
        page.client.Frame(0.02);
      },
      [&] { empty.Frame(0.02); });
  state.counters["laidOut"] = static_cast<double>(page.client.Of<Layout>().Work() - work);
}
COMPARISON(NothingOf2000WidgetsChanges)->Name("Layout/NothingOf2000WidgetsChanges");

}  // namespace
}  // namespace engine
