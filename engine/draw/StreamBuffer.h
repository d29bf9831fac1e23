// Device memory for data that lasts one drawing. Written around in a circle; the device swaps in fresh memory at each
// new round, so that nothing waits for drawings still under way.
#pragma once
#include <cstddef>
#include <cstdint>

class StreamBuffer {
public:
    static constexpr size_t MostQuads = (4u << 20) / 24 / 4;  // of flat vertices in the largest buffer

    explicit StreamBuffer(size_t size);
    ~StreamBuffer();

    uint32_t Name() const { return name_; }
    // The place of the data, a multiple of `unit`. Data larger than the buffer is cut.
    size_t Write(const void* data, size_t size, size_t unit);

private:
    uint32_t name_ = 0;
    size_t size_, next_ = 0;
};
