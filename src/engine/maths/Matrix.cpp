#include "engine/maths/Matrix.h"

#include <cmath>

namespace engine {

Matrix Matrix::Inverse() const {
  const bool isOnlyMoved = right == Vector3::Right() && up == Vector3::Up() && forward == Vector3::Forward();
  if (isOnlyMoved) return {right, up, forward, -position};
  // The axes are inverted without their lengths, so that tiny and zero scales cost no accuracy.
  Vector3 axes[3] = {right, up, forward};
  float factors[3] = {};
  for (int i = 0; i < 3; ++i) {
    const float length = axes[i].Length();
    if (!(length > 0)) continue;
    axes[i] /= length;
    factors[i] = 1 / length;
  }
  // A flat axis gets any direction across the others: its factor is 0.
  for (int i = 0; i < 3; ++i) {
    if (factors[i] > 0) continue;
    const Vector3& a = axes[(i + 1) % 3];
    const Vector3& b = axes[(i + 2) % 3];
    Vector3 across = a.Cross(b);
    if (across == Vector3::Zero()) {
      const Vector3 only = a + b;
      across = only.Cross(std::abs(only.x) < 0.8f ? Vector3::Right() : Vector3::Up());
    }
    axes[i] = across.Normalized();
  }

  const float volume = axes[0].Dot(axes[1].Cross(axes[2]));
  if (!(std::abs(volume) > 1e-6f)) return {};
  const Vector3 x = axes[1].Cross(axes[2]) * (factors[0] / volume);
  const Vector3 y = axes[2].Cross(axes[0]) * (factors[1] / volume);
  const Vector3 z = axes[0].Cross(axes[1]) * (factors[2] / volume);
  return {{x.x, y.x, z.x},
          {x.y, y.y, z.y},
          {x.z, y.z, z.z},
          {-x.Dot(position), -y.Dot(position), -z.Dot(position)}};
}

}  // namespace engine
