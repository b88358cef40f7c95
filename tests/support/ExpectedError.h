#pragma once

#include <cstdint>
#include <list>
#include <string>
#include <vector>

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

// Any number of lines with any of these texts: what a game writes as errors for its developers.
class ExpectedTraces {
 public:
  explicit ExpectedTraces(const std::vector<std::string>& texts) {
    for (const std::string& text : texts) errors_.emplace_back(text, ExpectedError::anyNumber);
  }

 private:
  std::list<ExpectedError> errors_;
};

}  // namespace engine
