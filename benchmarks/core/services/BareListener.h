#pragma once

#include <cstdint>
#include <memory>

// A listener without any of our code. Its class is hidden in another source file: the compiler must really
// make the virtual call.
class IBareListener {
 public:
  virtual ~IBareListener() = default;
  virtual void Hear(int32_t whole, float real) = 0;

  static std::unique_ptr<IBareListener> Make();
};
