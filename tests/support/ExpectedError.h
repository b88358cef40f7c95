#pragma once

#include <cstdint>
#include <string>

namespace engine {

// While it exists, error lines that contain the text are expected; every other one still fails the test. So
// does another number of them.
class ExpectedError {
 public:
  static constexpr int32_t anyNumber = -1;  // none too

  explicit ExpectedError(std::string text, int32_t times = 1);
  ~ExpectedError();
  ExpectedError(const ExpectedError&) = delete;

  // Whether somebody expects the line.
  static bool Take(const std::string& line);

 private:
  std::string text_;
  int32_t times_;
  int32_t seen_ = 0;
};

}  // namespace engine
