/*
 * Hashes text keys and links the rows that Dic allocates, without knowing their types. Each row
 * hangs in a list in order of insertion and, once there have been more than eight, also in the
 * chain of a bucket. Both Link and Unlink pick the bucket by Hash, so it must be set before Link
 * and stay unchanged.
 */
#include "engine/data/Dic.h"

namespace Tovalen {

namespace {
constexpr uint32_t RowsWithoutBuckets = 8;
}

// Eight letters at a time: screens look their parts up by name, over and over.
size_t DicBase::HashOf(std::string_view key) {
  uint64_t hash = key.size();
  const auto mix = [&hash](const char* letters, size_t count) {
    uint64_t part = 0;
    std::copy_n(letters, count, reinterpret_cast<char*>(&part));
    hash = (hash ^ part) * 0x9E3779B97F4A7C15u;
    hash ^= hash >> 32;
  };
  const char* const end = key.data() + key.size();
  // Stops with at most eight letters left, so the last read may overlap: 11 letters are mixed as 0
  // to 7 and 3 to 10.
  for (const char* at = key.data(); end - at > 8; at += 8) mix(at, 8);
  key.size() < 8 ? mix(key.data(), key.size()) : mix(end - 8, 8);
  return hash;
}

void DicBase::Link(DicLinks* row) {
  row->Previous = last;
  (last ? last->Next : first) = row;
  last = row;
  ++count;
  if (count > RowsWithoutBuckets && count > bucketCount) {
    // The ninth row brings 16 buckets, the 17th 32: powers of two, as the mask needs. Rehash also
    // files the new row, which is already in the list.
    Rehash(std::max(bucketCount * 2, RowsWithoutBuckets * 2));
  } else if (buckets) {
    DicLinks*& bucket = buckets[row->Hash & (bucketCount - 1)];
    row->SameBucket = std::exchange(bucket, row);
  }
}

void DicBase::Unlink(DicLinks* row) {
  (row->Previous ? row->Previous->Next : first) = row->Next;
  (row->Next ? row->Next->Previous : last) = row->Previous;
  --count;
  if (!buckets) return;
  DicLinks** link = &buckets[row->Hash & (bucketCount - 1)];
  while (*link != row) link = &(*link)->SameBucket;
  *link = row->SameBucket;
}

void DicBase::Swap(DicBase& other) noexcept {
  std::swap(first, other.first);
  std::swap(last, other.last);
  std::swap(buckets, other.buckets);
  std::swap(count, other.count);
  std::swap(bucketCount, other.bucketCount);
}

DicLinks* DicBase::Release() {
  // The rows stay linked by Next, for the caller to delete.
  last = nullptr;
  buckets.reset();
  count = bucketCount = 0;
  return std::exchange(first, nullptr);
}

void DicBase::Rehash(uint32_t newBucketCount) {
  buckets = std::make_unique<DicLinks*[]>(newBucketCount);
  bucketCount = newBucketCount;
  for (DicLinks* row = first; row; row = row->Next) {
    DicLinks*& bucket = buckets[row->Hash & (bucketCount - 1)];
    row->SameBucket = std::exchange(bucket, row);
  }
}

}  // namespace Tovalen
