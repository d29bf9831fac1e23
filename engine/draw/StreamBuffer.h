// A ring buffer on the device, for vertices or indices that are drawn once. The device gives it fresh memory for each new round,
// so that writing never waits for unfinished draws.
#pragma once
#include <cstddef>
#include <cstdint>

class StreamBuffer {
public:
    static constexpr size_t MostQuads = (4u << 20) / 24 / 4;  // number of quads of BatchVertex that fit into the largest buffer

    explicit StreamBuffer(size_t size);
    ~StreamBuffer();

    uint32_t Name() const { return name_; }
    // Returns the offset of the data in bytes, a multiple of `unit`. Data larger than the buffer is cut off.
    size_t Write(const void* data, size_t size, size_t unit);

private:
    uint32_t name_ = 0;
    size_t size_, next_ = 0;
};
