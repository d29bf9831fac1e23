/*
 * Hands out successive ranges of one device buffer and starts again at its beginning, with fresh
 * storage, when the rest is too short.
 */
#include "engine/draw/StreamBuffer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

#include "engine/draw/Graphics.h"

StreamBuffer::StreamBuffer(size_t size) : size_(size) {
    glGenBuffers(1, &name_);
    glBindBuffer(GL_COPY_WRITE_BUFFER, name_);
    glBufferData(GL_COPY_WRITE_BUFFER, size_, nullptr, GL_STREAM_DRAW);
}

StreamBuffer::~StreamBuffer() { Graphics::Discard(Graphics::Kind::Buffer, name_); }

size_t StreamBuffer::Write(const void* data, size_t size, size_t unit) {
    size = std::min(size, size_);
    // Rounds up to a multiple of unit, which mustn't be 0: 50 becomes 72 for 24.
    size_t at = (next_ + unit - 1) / unit * unit;
    glBindBuffer(GL_COPY_WRITE_BUFFER, name_);
    if (at + size > size_) {
        glBufferData(GL_COPY_WRITE_BUFFER, size_, nullptr, GL_STREAM_DRAW);
        at = 0;
    }
    // Unsynchronized writing works because ranges don't overlap within one round.
    void* to = glMapBufferRange(GL_COPY_WRITE_BUFFER, at, size, GL_MAP_WRITE_BIT | GL_MAP_UNSYNCHRONIZED_BIT | GL_MAP_INVALIDATE_RANGE_BIT);
    if (to) {
        std::memcpy(to, data, size);
        glUnmapBuffer(GL_COPY_WRITE_BUFFER);
    }
    next_ = at + size;
    return at;
}
