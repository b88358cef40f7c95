/*
 * Enciphers and deciphers texts of bytes, one block after the other. The substitution tables are
 * computed at compile time from arithmetic on single bytes, and the constructor spreads the key
 * into one block for each round and one more. The private methods turn a single block in place.
 * The public ones call them along the text, mix each block with the enciphered one before it and
 * add or strip the padding, so both sides need the same key and start block.
 */
#include "engine/files/Rijndael256.h"

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

// Numbers of 8 bits as polynomials, modulo x^8 + x^4 + x^3 + x + 1.
constexpr uint8_t Double(uint8_t a) { return static_cast<uint8_t>(a << 1 ^ (a & 0x80 ? 0x1b : 0)); }

// Adds up `a` times each power of x whose bit is set in `b`. For 0x80 times 2 the first pass only
// doubles, which overflows to 0x1b, and the second adds that: 0x1b.
constexpr uint8_t Multiply(uint8_t a, uint8_t b) {
  uint8_t product = 0;
  for (; b; b >>= 1, a = Double(a)) {
    if (b & 1) product ^= a;
  }
  return product;
}

struct Boxes {
  std::array<uint8_t, 256> forward{}, back{};
};

constexpr Boxes MakeBoxes() {
  Boxes boxes;
  // 3 generates all numbers but 0, and its powers back from 255 are their inverses.
  std::array<uint8_t, 256> powers{};
  powers[0] = 1;
  // The powers run 1, 3, 5 and so on, and the one at 255 is 1 again, so that the first and the
  // last are each other's inverse.
  for (size_t i = 1; i < 256; i++) powers[i] = Multiply(powers[i - 1], 3);
  for (size_t i = 0; i < 256; i++) {
    // The last turn stands for 0, which is no power of 3 and has no inverse. With it, all 256
    // entries of both tables are filled.
    const uint8_t inverse = i < 255 ? powers[255 - i] : 0;
    const uint8_t value = i < 255 ? powers[i] : 0;
    uint8_t mixed = 0x63;
    // Adds the inverse turned left by 0 to 4 bits. The value 1 is its own inverse: the five turns
    // give 0x1f, and with 0x63 that makes 0x7c.
    for (int turn = 0; turn < 5; turn++)
      mixed ^= static_cast<uint8_t>(inverse << turn | inverse >> (8 - turn));
    boxes.forward[value] = mixed;
    boxes.back[mixed] = value;
  }
  return boxes;
}

constexpr Boxes boxes = MakeBoxes();

// A block has four rows of eight bytes, and its bytes go column by column. Each row turns by this much.
constexpr size_t shifts[] = {0, 1, 3, 4};
constexpr size_t columns = Rijndael256::blockSize / 4;

template <class Block>
void Add(Block& block, const Block& other) {
  for (size_t i = 0; i < block.size(); i++) block[i] ^= other[i];
}

template <class Block>
void MixColumns(Block& block, const std::array<uint8_t, 4>& factors) {
  for (size_t column = 0; column < columns; column++) {
    uint8_t* cell = &block[4 * column];
    // Each new cell needs all four old ones, so they are copied before the first is overwritten.
    const uint8_t old[] = {cell[0], cell[1], cell[2], cell[3]};
    for (size_t row = 0; row < 4; row++) {
      cell[row] = 0;
      for (size_t i = 0; i < 4; i++) cell[row] ^= Multiply(old[(row + i) % 4], factors[i]);
    }
  }
}

template <class Block>
Block BlockOf(std::string_view bytes, const char* name) {
  Block block;
  if (bytes.size() != block.size()) throw std::invalid_argument(std::string(name) + " must have 32 bytes");
  std::copy(bytes.begin(), bytes.end(), block.begin());
  return block;
}

}  // namespace

Rijndael256::Rijndael256(std::string_view key) {
  keys_[0] = BlockOf<Block>(key, "A key");
  uint8_t constant = 1;
  for (int round = 1; round <= rounds; round++) {
    const Block& before = keys_[round - 1];
    Block& now = keys_[round];
    for (size_t i = 0; i < blockSize; i++) {
      // The first four bytes come from the last four of the key before, turned by one place: byte
      // 0 takes byte 29, byte 3 takes byte 28. Later bytes build on the one four places back in
      // the new key, so the order of the loop matters.
      uint8_t change = i < 4 ? boxes.forward[before[blockSize - 4 + (i + 1) % 4]] : now[i - 4];
      if (i == 0) change ^= constant;
      // Halfway, bytes 16 to 19 go through the table once more.
      if (i >= blockSize / 2 && i < blockSize / 2 + 4) change = boxes.forward[change];
      now[i] = before[i] ^ change;
    }
    constant = Double(constant);
  }
}

void Rijndael256::Encrypt(Block& block) const {
  Add(block, keys_[0]);
  for (int round = 1; round <= rounds; round++) {
    const Block old = block;
    for (size_t i = 0; i < blockSize; i++) {
      // Substitutes and turns the rows in one step. Byte 1 is in row 1 and comes from byte 5; byte
      // 31 is in row 3 and comes from (31 + 16) % 32 = 15.
      block[i] = boxes.forward[old[(i + 4 * shifts[i % 4]) % blockSize]];
    }
    if (round < rounds) MixColumns(block, {2, 3, 1, 1});
    Add(block, keys_[round]);
  }
}

// Undoes the steps of Encrypt from the last to the first. Adding a key is its own inverse, and the
// factors here cancel those used there. The last round had no mixing, so the first one here has
// none either.
void Rijndael256::Decrypt(Block& block) const {
  for (int round = rounds; round > 0; round--) {
    Add(block, keys_[round]);
    if (round < rounds) MixColumns(block, {14, 11, 13, 9});
    const Block old = block;
    for (size_t i = 0; i < blockSize; i++) {
      block[(i + 4 * shifts[i % 4]) % blockSize] = boxes.back[old[i]];
    }
  }
  Add(block, keys_[0]);
}

std::string Rijndael256::Encrypt(std::string_view text, std::string_view start) const {
  std::string result(text);
  // From 1 to 32 bytes, each holding their number: 5 bytes of text get 27 more, and 32 get a whole
  // block. There is always a last byte that tells Decrypt how much to cut off.
  const size_t padding = blockSize - text.size() % blockSize;
  result.append(padding, static_cast<char>(padding));
  Block last = BlockOf<Block>(start, "A start block");
  for (size_t place = 0; place < result.size(); place += blockSize) {
    // `last` holds the enciphered block before, or the start block, and becomes the enciphered
    // form of this one.
    Add(last, BlockOf<Block>(std::string_view(result).substr(place, blockSize), "A block"));
    Encrypt(last);
    std::copy(last.begin(), last.end(), result.begin() + static_cast<ptrdiff_t>(place));
  }
  return result;
}

std::string Rijndael256::Decrypt(std::string_view text, std::string_view start) const {
  if (text.empty() || text.size() % blockSize != 0) {
    throw std::runtime_error("An enciphered text consists of whole blocks");
  }
  std::string result;
  Block last = BlockOf<Block>(start, "A start block");
  for (size_t place = 0; place < text.size(); place += blockSize) {
    // Kept apart because Decrypt overwrites its block, while the next turn needs the enciphered
    // bytes.
    const Block enciphered = BlockOf<Block>(text.substr(place, blockSize), "A block");
    Block block = enciphered;
    Decrypt(block);
    Add(block, last);
    last = enciphered;
    result.append(block.begin(), block.end());
  }
  const auto padding = static_cast<uint8_t>(result.back());
  // Limited to one block, so that a wrong last byte can't put the end before the start of the
  // result. The check below then rejects that byte.
  const size_t end = result.size() - std::min<size_t>(padding, blockSize);
  if (padding == 0 || padding > blockSize || result.find_first_not_of(result.back(), end) != result.npos) {
    throw std::runtime_error("A text was enciphered with another key");
  }
  result.erase(end);
  return result;
}

}  // namespace engine
