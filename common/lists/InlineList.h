#pragma once
#include <algorithm>
#include <initializer_list>
#include <memory>
#include <type_traits>
#include <utility>

namespace Common {

/// A list of plain values whose first `Capacity` elements need no allocation. Copying one copies only its elements.
template <class T, std::size_t Capacity> class InlineList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    using value_type = T;
    using const_reference = const T&;

    InlineList() {}
    InlineList(std::initializer_list<T> values) { Copy(values.begin(), values.size()); }
    InlineList(const InlineList& other) { Copy(other._data, other._size); }
    InlineList(InlineList&& other) noexcept { Take(other); }
    InlineList& operator=(InlineList other) noexcept {
        Free();
        Take(other);
        return *this;
    }
    ~InlineList() { Free(); }

    T* begin() { return _data; }
    T* end() { return _data + _size; }
    const T* begin() const { return _data; }
    const T* end() const { return _data + _size; }
    std::size_t size() const { return _size; }
    bool empty() const { return _size == 0; }
    const T& front() const { return *_data; }
    T& operator[](std::size_t index) { return _data[index]; }
    const T& operator[](std::size_t index) const { return _data[index]; }

    void clear() { _size = 0; }
    void reserve(std::size_t capacity) {
        if (capacity > _capacity) Grow(capacity);
    }
    void push_back(T value) {
        if (_size == _capacity) Grow(_size * 2);
        _data[_size++] = value;
    }
    void erase(T* place) { std::copy(place + 1, _data + _size--, place); }
    bool operator==(const InlineList& other) const { return std::ranges::equal(*this, other); }

private:
    void Copy(const T* values, std::size_t size) {
        reserve(size);
        std::copy_n(values, size, _data);
        _size = size;
    }
    void Take(InlineList& other) {
        _size = std::exchange(other._size, 0);
        _capacity = std::exchange(other._capacity, Capacity);
        _data = std::exchange(other._data, other._inline);
        if (_data == other._inline) {
            _data = _inline;
            std::copy_n(other._inline, Capacity, _inline); // faster than the exact number, which varies
        }
    }
    [[gnu::noinline]] void Grow(std::size_t capacity) {
        T* const larger = std::allocator<T>().allocate(capacity);
        std::copy_n(_data, _size, larger);
        Free();
        _data = larger;
        _capacity = capacity;
    }
    void Free() {
        if (_data != _inline) std::allocator<T>().deallocate(_data, _capacity);
    }

    T* _data = _inline;
    std::size_t _size = 0, _capacity = Capacity;
    union {
        T _inline[Capacity]; // not initialised
    };
};

} // namespace Common
