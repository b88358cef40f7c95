"""Short sounds, as WAV files: a few voices, each a wave that slides and dies away."""
import math
import random
import re
import struct

RATE = 22050
# By the phase, from 0 to 1. The two with edges are as loud to the ear as the others.
WAVES = {
    "sine": lambda phase: math.sin(math.tau * phase),
    "triangle": lambda phase: 4 * abs((phase + 0.75) % 1 - 0.5) - 1,
    "square": lambda phase: 0.5 if phase < 0.5 else -0.5,
    "saw": lambda phase: 1.2 * ((phase + 0.5) % 1) - 0.6,
    "bell": lambda phase: math.sin(math.tau * phase + math.sin(3 * math.tau * phase)),
    "noise": None,
}


# The first three resonances of a mouth that says each vowel, in hertz.
VOWELS = {"a": (730, 1090, 2440), "e": (530, 1840, 2480), "i": (300, 2200, 3000), "o": (520, 840, 2410), "u": (320, 800, 2240)}


def hertz(pitch):
    """A number, or a note such as C4, F#3 or Bb5."""
    if not isinstance(pitch, str):
        return pitch
    note = re.fullmatch(r"([A-G])([#b]?)(\d)", pitch)
    if not note:
        raise ValueError(f'"{pitch}" is no note')
    halves = "C D EF G A B".index(note[1]) + {"#": 1, "b": -1, "": 0}[note[2]] + 12 * int(note[3])
    return 440 * 2 ** ((halves - 57) / 12)


def spoken(samples, vowel):
    """The samples as they come out of a mouth, as loud as before."""
    if vowel not in VOWELS:
        raise ValueError("the vowels are: " + ", ".join(VOWELS))
    result, ring = [0] * len(samples), math.exp(-math.pi * 110 / RATE)
    for resonance, share in zip(VOWELS[vowel], (1, 0.9, 0.5)):
        turn, last, before = math.tau * resonance / RATE, 0, 0
        for index, sample in enumerate(samples):
            last, before = sample * math.sin(turn) + 2 * ring * math.cos(turn) * last - ring * ring * before, last
            result[index] += last * share
    gain = max(map(abs, samples)) / max(map(abs, result))
    return [sample * gain for sample in result]


def voice(wave="sine", pitch=440, to=None, length=0.2, attack=0.005, fade=2, vibrato=(0, 0), soft=0, volume=1, vowel=None):
    """The samples of one tone."""
    if wave not in WAVES:
        raise ValueError("the waves are: " + ", ".join(WAVES))
    first, last, shape, dice = hertz(pitch), hertz(to or pitch), WAVES[wave], random.Random(1)
    samples, phase, smooth, noise = [], 0, 0, (0, dice.uniform(-1, 1))
    for index in range(round(length * RATE)):
        time = index / RATE
        swing = 2 ** (vibrato[1] / 12 * math.sin(math.tau * vibrato[0] * time))
        phase += first * (last / first) ** (time / length) * swing / RATE
        if phase >= 1:
            phase, noise = phase % 1, (noise[1], dice.uniform(-1, 1))
        value = shape(phase) if shape else noise[0] + (noise[1] - noise[0]) * phase
        smooth += (value - smooth) * (1 - soft)
        # It begins and ends at nothing, or it would crack.
        edges = min(1, time / max(attack, 0.001), (length - time) / 0.005)
        samples.append(smooth * volume * edges * (1 - time / length) ** fade)
    return spoken(samples, vowel) if vowel else samples


def add(mix, start, samples):
    """Mixes them in from that second on."""
    first = round(start * RATE)
    mix.extend([0] * (first + len(samples) - len(mix)))
    for index, sample in enumerate(samples, first):
        mix[index] += sample


def with_echo(mix, echo):
    """Three repetitions, each `echo[0]` seconds later and `echo[1]` times as loud."""
    dry = list(mix)
    for turn in (1, 2, 3) if echo else ():
        add(mix, turn * echo[0], [sample * echo[1] ** turn for sample in dry])
    return mix


def wav(stamp, mix, volume):
    """One channel whose loudest sample is `volume`."""
    if not any(mix) or not 0 < volume <= 1:
        raise ValueError("something must be heard, at a volume of up to 1")
    gain = 32767 * volume / max(map(abs, mix))

    def chunk(name, data):
        return name + struct.pack("<I", len(data)) + data + b"\0" * (len(data) % 2)

    return chunk(b"RIFF", b"WAVE" + chunk(b"fmt ", struct.pack("<HHIIHH", 1, 1, RATE, 2 * RATE, 2, 16)) +
                 chunk(b"LIST", b"INFO" + chunk(b"ICMT", stamp.encode() + b"\0")) +
                 chunk(b"data", struct.pack(f"<{len(mix)}h", *(round(sample * gain) for sample in mix))))


def make(stamp, voices, echo=None, volume=0.6):
    mix = []

    def play(start=0, notes=None, step=0.08, **tone):
        for index, note in enumerate((notes or "x").split()):
            if note != ".":
                add(mix, start + index * step, voice(**(tone if note == "x" else {**tone, "pitch": note})))

    for one in voices:
        play(**one)
    return wav(stamp, with_echo(mix, echo), volume)
