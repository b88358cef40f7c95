#include <benchmark/benchmark.h>

#include <filesystem>

// Content is named from the project's folder. Who starts the program elsewhere gets there first; the program
// is in its build/run.
int main(int count, char** arguments) {
  if (!std::filesystem::exists("content/common")) {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    std::filesystem::current_path(program.parent_path() / "../..");
  }
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  benchmark::RunSpecifiedBenchmarks();
  benchmark::Shutdown();
  return 0;
}
