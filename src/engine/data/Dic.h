// The dictionary of all game data: it keeps the order in which its rows came, and its rows never move.
#pragma once

namespace Tovalen {

// What the rows of every Dic share, so that linking them is compiled once and not for each type.
struct DicLinks {
  DicLinks* Next = nullptr;
  DicLinks* Previous = nullptr;
  DicLinks* SameBucket = nullptr;
  size_t Hash = 0;
};

template <class K>
concept NumberKey = !std::convertible_to<K, std::string_view>;

class DicBase {
 public:
  size_t size() const { return count; }
  bool empty() const { return count == 0; }

 protected:
  // The rows among which one with this hash would be: all of them while they are few, then those of its bucket.
  DicLinks* FirstCandidate(size_t hash) const { return buckets ? buckets[hash & (bucketCount - 1)] : first; }
  DicLinks* NextCandidate(const DicLinks* row) const { return buckets ? row->SameBucket : row->Next; }

  static size_t HashOf(std::string_view key);
  template <NumberKey Number>
  static size_t HashOf(Number key) {
    return static_cast<size_t>(static_cast<uint64_t>(key) * 0x9E3779B97F4A7C15u >> 32);
  }

  void Link(DicLinks* row);
  void Unlink(DicLinks* row);
  void Swap(DicBase& other) noexcept;
  DicLinks* Release();  // leaves it empty and hands its first row out

  DicLinks* first = nullptr;
  DicLinks* last = nullptr;
  std::unique_ptr<DicLinks*[]> buckets;
  uint32_t count = 0;
  uint32_t bucketCount = 0;

 private:
  void Rehash(uint32_t newBucketCount);
};

// Rows by key (a text, an integer or an enum), in the order of insertion, which saving and loading keep. "The first
// row", ties and queues rest on that order. A reference to a row's value holds until that row is removed, however the
// dictionary grows; moving the dictionary takes its rows along.
template <class K, class V>
class Dic : public DicBase {
 public:
  using KeyView = std::conditional_t<NumberKey<K>, K, std::string_view>;
  using OwnedKey = std::conditional_t<NumberKey<K>, K, std::string>;

  struct Row {
    const K Key;
    V Value;
  };

  template <bool IsConst>
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = Row;
    using difference_type = std::ptrdiff_t;
    using reference = std::conditional_t<IsConst, const Row&, Row&>;
    using pointer = std::remove_reference_t<reference>*;

    Iterator() = default;
    explicit Iterator(DicLinks* at) : at(at) {}
    reference operator*() const { return static_cast<Node*>(at)->row; }
    pointer operator->() const { return &**this; }
    Iterator& operator++() {
      at = at->Next;
      return *this;
    }
    Iterator operator++(int) { return Iterator(std::exchange(at, at->Next)); }
    friend bool operator==(Iterator a, Iterator b) { return a.at == b.at; }

   private:
    DicLinks* at = nullptr;
  };
  using iterator = Iterator<false>;
  using const_iterator = Iterator<true>;
  using value_type = Row;

  Dic() = default;
  Dic(std::initializer_list<Row> rows) {
    for (const Row& row : rows) Add(row.Key, row.Value);
  }
  Dic(const Dic& other) : DicBase() {
    for (const Row& row : other) Append(HashOf(row.Key), row.Key, row.Value);
  }
  Dic(Dic&& other) noexcept { Swap(other); }
  Dic& operator=(const Dic& other) {
    Dic copy = other;
    Swap(copy);
    return *this;
  }
  Dic& operator=(Dic&& other) noexcept {
    Dic taken = std::move(other);
    Swap(taken);
    return *this;
  }
  ~Dic() { Clear(); }

  // The value of a key, or nullptr.
  V* Find(KeyView key) {
    Node* node = FindNode(HashOf(key), key);
    return node ? &node->row.Value : nullptr;
  }
  const V* Find(KeyView key) const { return const_cast<Dic*>(this)->Find(key); }
  bool Contains(KeyView key) const { return Find(key) != nullptr; }

  // The value of a key that must be there; throws std::out_of_range with the key when it isn't.
  V& at(KeyView key) {
    if (V* value = Find(key)) return *value;
    throw std::out_of_range("no row with the key " + KeyText(key));
  }
  const V& at(KeyView key) const { return const_cast<Dic*>(this)->at(key); }

  // The value of a key; a new row with the value's defaults goes to the end when there is none.
  V& GetOrAdd(KeyView key) {
    const size_t hash = HashOf(key);
    if (Node* node = FindNode(hash, key)) return node->row.Value;
    return Append(hash, key);
  }
  V& operator[](KeyView key) { return GetOrAdd(key); }
  const V& operator[](KeyView key) const { return at(key); }

  // Adds a row at the end. False, and nothing changed, when the key is there already.
  bool Add(KeyView key, V value) {
    const size_t hash = HashOf(key);
    if (FindNode(hash, key)) return false;
    Append(hash, key, std::move(value));
    return true;
  }

  bool Remove(KeyView key) {
    Node* node = FindNode(HashOf(key), key);
    if (!node) return false;
    Unlink(node);
    delete node;
    return true;
  }

  // Removes the rows for which `isOut(key, value)` says so.
  template <class F>
  void RemoveIf(F&& isOut) {
    for (DicLinks* at = first; at;) {
      Node* node = static_cast<Node*>(std::exchange(at, at->Next));
      if (!isOut(node->row.Key, node->row.Value)) continue;
      Unlink(node);
      delete node;
    }
  }

  void Clear() {
    for (DicLinks* at = Release(); at;) delete static_cast<Node*>(std::exchange(at, at->Next));
  }

  // A copy of the keys, for loops that add or remove rows.
  std::vector<OwnedKey> Keys() const {
    std::vector<OwnedKey> keys;
    keys.reserve(size());
    for (const Row& row : *this) keys.push_back(row.Key);
    return keys;
  }

  iterator begin() { return iterator(first); }
  iterator end() { return iterator(); }
  const_iterator begin() const { return const_iterator(first); }
  const_iterator end() const { return const_iterator(); }

  // Walks the rows for code that doesn't know their types.
  static void Visit(const void* dic, void* context, void (*visit)(void* context, const void* key, const void* value)) {
    for (const DicLinks* at = static_cast<const Dic*>(dic)->first; at; at = at->Next) {
      const Row& row = static_cast<const Node*>(at)->row;
      visit(context, &row.Key, &row.Value);
    }
  }

  // The same rows in the same order.
  friend bool operator==(const Dic& a, const Dic& b) {
    return a.size() == b.size() && std::equal(a.begin(), a.end(), b.begin(), [](const Row& x, const Row& y) {
             return x.Key == y.Key && x.Value == y.Value;
           });
  }

 private:
  struct Node : DicLinks {
    explicit Node(KeyView key) : row{K(key), V()} {}
    template <class From>
    Node(KeyView key, From&& value) : row{K(key), std::forward<From>(value)} {}
    Row row;
  };

  static std::string KeyText(KeyView key) {
    if constexpr (NumberKey<K>) {
      return std::to_string(static_cast<int64_t>(key));
    } else {
      return '"' + std::string(key) + '"';
    }
  }

  Node* FindNode(size_t hash, KeyView key) const {
    for (DicLinks* at = FirstCandidate(hash); at; at = NextCandidate(at)) {
      if (at->Hash == hash && static_cast<Node*>(at)->row.Key == key) return static_cast<Node*>(at);
    }
    return nullptr;
  }

  template <class... From>
  V& Append(size_t hash, KeyView key, From&&... value) {
    Node* node = new Node(key, std::forward<From>(value)...);
    node->Hash = hash;
    Link(node);
    return node->row.Value;
  }
};

}  // namespace Tovalen
