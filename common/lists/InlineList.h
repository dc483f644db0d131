#pragma once
#include <algorithm>
#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace Common {

/// A list of plain values whose first `Capacity` elements need no allocation. Copying one copies only its elements.
template <class T, std::size_t Capacity> class InlineList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    using value_type = T;
    using reference = T&;
    using const_reference = const T&;
    using iterator = T*;
    using const_iterator = const T*;
    using size_type = std::size_t;
    using difference_type = std::ptrdiff_t;

    InlineList() {}
    InlineList(std::initializer_list<T> values) { Assign(values.begin(), values.size()); }
    template <std::input_iterator Iterator> InlineList(Iterator first, Iterator last) {
        for (; first != last; ++first) push_back(*first);
    }
    InlineList(const InlineList& other) { Assign(other._data, other._size); }
    InlineList(InlineList&& other) noexcept { Take(other); }
    InlineList& operator=(const InlineList& other) {
        if (this != &other) Assign(other._data, other._size);
        return *this;
    }
    InlineList& operator=(InlineList&& other) noexcept {
        if (this != &other) Free(), Take(other);
        return *this;
    }
    ~InlineList() { Free(); }

    T* begin() { return _data; }
    T* end() { return _data + _size; }
    const T* begin() const { return _data; }
    const T* end() const { return _data + _size; }
    T* data() { return _data; }
    const T* data() const { return _data; }
    std::size_t size() const { return _size; }
    bool empty() const { return _size == 0; }
    T& operator[](std::size_t index) { return _data[index]; }
    const T& operator[](std::size_t index) const { return _data[index]; }
    const T& at(std::size_t index) const {
        if (index >= _size) throw std::out_of_range("InlineList::at");
        return _data[index];
    }
    T& front() { return _data[0]; }
    const T& front() const { return _data[0]; }
    T& back() { return _data[_size - 1]; }
    const T& back() const { return _data[_size - 1]; }

    void clear() { _size = 0; }
    /// Only to a smaller size.
    void resize(std::size_t size) { _size = size; }
    void reserve(std::size_t capacity) {
        if (capacity > _capacity) Grow(capacity);
    }
    void push_back(T value) {
        if (_size == _capacity) [[unlikely]]
            Grow(_size * 2);
        _data[_size++] = value;
    }
    template <class Iterator> void insert(const T* at, Iterator first, Iterator last) {
        const auto index = at - _data, oldSize = std::ptrdiff_t(_size);
        for (; first != last; ++first) push_back(*first);
        std::rotate(_data + index, _data + oldSize, _data + _size);
    }
    T* erase(const T* at) {
        T* const place = _data + (at - _data);
        std::copy(place + 1, end(), place);
        --_size;
        return place;
    }
    T* erase(const T* first, const T* last) {
        T* const place = _data + (first - _data);
        _size = std::size_t(std::copy(_data + (last - _data), end(), place) - _data);
        return place;
    }
    bool operator==(const InlineList& other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

private:
    void Assign(const T* values, std::size_t size) {
        reserve(size);
        std::copy_n(values, size, _data);
        _size = size;
    }
    void Take(InlineList& other) {
        _size = other._size;
        if (other._data == other._inline) {
            _data = _inline, _capacity = Capacity;
            std::copy_n(other._inline, _size, _inline);
        } else {
            _data = std::exchange(other._data, other._inline);
            _capacity = std::exchange(other._capacity, Capacity);
        }
        other._size = 0;
    }
    [[gnu::noinline]] void Grow(std::size_t capacity) {
        T* const larger = std::allocator<T>().allocate(capacity);
        std::copy_n(_data, _size, larger);
        Free();
        _data = larger, _capacity = capacity;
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
