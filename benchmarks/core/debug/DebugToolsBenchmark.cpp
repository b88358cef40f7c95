/*
 * Measures what a log call costs while its subject is switched off, against formatting the same
 * text from the same arguments.
 */
#include "Compare.h"
#include "core/debug/DebugTools.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {
namespace {

// Beside the formatting that it is spared.
void LineOfAChannelThatIsOff(benchmark::State& state) {
  constexpr int calls = 10000;
  constexpr std::string_view message = "{0} took {1} damage at {2}";
  engine::Client client;
  auto* tools = engine::SceneObject::Create("DebugTools")->Add<DebugTools>();
  tools->owners = {{}, {.subject = DebugSubject::DEV1, .enabled = false}};
  const engine::Vector3 place{1, 2, 3};
  Compare(
      state, calls,
      [&] {
        // The message goes in unformatted with its arguments, which leaves Log the chance to skip
        // the formatting.
        for (int i = 0; i < calls; i++) DebugTools::Log(DebugSubject::DEV1, message, "Anna", i, place);
      },
      [&] {
        // Nobody reads the text; DoNotOptimize keeps the compiler from dropping the work.
        for (int i = 0; i < calls; i++)
          benchmark::DoNotOptimize(engine::Text::Format(message, "Anna", i, place));
      });
}
COMPARISON(LineOfAChannelThatIsOff);

}  // namespace
}  // namespace Morvik
