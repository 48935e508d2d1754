"""Takes a hero's photograph: is it as large as asked for, with nothing behind him? And is a folder that can't be written
an error?

Use: PhotosTest.py GALLERY
"""
import pathlib
import struct
import subprocess
import sys
import tempfile
import zlib


def read_alpha(png):
    """Width, height, and the rows of alpha values of an 8-bit RGBA picture."""
    width, height = struct.unpack('>II', png[16:24])
    data, at = b'', 8
    while at < len(png):
        size, kind = struct.unpack('>I4s', png[at:at + 8])
        if kind == b'IDAT':
            data += png[at + 8:at + 8 + size]
        at += size + 12
    data = zlib.decompress(data)
    rows, above = [], [0] * (width + 1)
    for y in range(height):
        line = data[y * (4 * width + 1):(y + 1) * (4 * width + 1)]
        row = [0]  # left of the picture
        for x, value in enumerate(line[4::4], 1):
            left, up, corner = row[-1], above[x], above[x - 1]
            nearest = min((left, up, corner), key=lambda near: abs(left + up - corner - near))
            row.append((value + (0, left, up, (left + up) // 2, nearest)[line[0]]) % 256)
        rows.append(row[1:])
        above = row
    return width, height, rows


def take(gallery, folder):
    return subprocess.run([gallery, 'photos', folder, '0.5', 'templates/Heroes/tilly'], capture_output=True,
                          encoding='utf-8')


def main():
    with tempfile.TemporaryDirectory() as folder:
        file = pathlib.Path(folder) / 'new/tilly.png'
        taken = take(sys.argv[1], file.parent)
        assert taken.returncode == 0, taken.stderr
        width, height, alpha = read_alpha(file.read_bytes())
        assert (width, height) == (700, 1024), (width, height)
        assert alpha[height // 2][width // 2] == 255, 'nobody is there'
        assert not any(alpha[y][x] for y in (0, -1) for x in (0, -1)), 'something is behind him'

        refused = take(sys.argv[1], file)  # no folder
        assert refused.returncode == 1 and str(file) in refused.stderr, refused


main()
