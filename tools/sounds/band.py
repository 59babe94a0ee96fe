"""A small band: instruments and drums as numpy arrays, played into a loop whose end runs on into its start."""
import numpy as np
from scipy import signal

from audio import RATE

rng = np.random.default_rng(7)


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def partials(f, t, amounts, decays, detune=0.0):
    """Overtones that die away, each at its own pace."""
    sound = np.zeros(len(t))
    for k, (amount, decay) in enumerate(zip(amounts, decays), 1):
        if k * f < 15000 and amount:
            sound += amount * np.exp(-decay * t) * np.sin(2 * np.pi * k * f * (1 + detune) * t)
    return sound


def held(t, length, attack, release):
    """Rises, stays as long as the note, and leaves."""
    return np.minimum(1, t / attack) * np.clip((length + release - t) / release, 0, 1) ** 1.5


def marimba(f, length, v):
    t = time(1.1)
    low = 2.2 + f / 250
    return (np.exp(-low * t) * np.sin(2 * np.pi * f * t) + 0.28 * v * np.exp(-14 * t) * np.sin(2 * np.pi * 3.93 * f * t)
            + 0.1 * v * np.exp(-40 * t) * np.sin(2 * np.pi * 9.2 * f * t)) * np.minimum(1, t / 0.002)


def vibes(f, length, v):
    t = time(min(3, length + 1.2))
    swell = 1 + 0.22 * np.sin(2 * np.pi * 5.2 * t)
    bar = np.exp(-1.5 * t) * np.sin(2 * np.pi * f * t) + 0.22 * v * np.exp(-5 * t) * np.sin(2 * np.pi * 4 * f * t)
    return bar * swell * held(t, length, 0.003, 1.1) * 0.8


def bell(f, length, v):
    t = time(1.8)
    return sum(a * np.exp(-d * t) * np.sin(2 * np.pi * r * f * t) for r, a, d in ((1, 0.7, 3), (2.76, 0.35, 5), (5.4, 0.18, 9), (8.9, 0.07, 16))) * np.minimum(1, t / 0.001)


def piano(f, length, v):
    """An electric one, whose tines ring more when hit harder."""
    t = time(length + 0.35)
    body = np.sin(2 * np.pi * f * t + (0.5 + 1.1 * v) * np.exp(-3.5 * t) * np.sin(2 * np.pi * f * t))
    tine = 0.14 * v * np.exp(-22 * t) * np.sin(2 * np.pi * 7 * f * t)
    return (body * np.exp(-1.3 * t) + tine) * held(t, length, 0.004, 0.3) * 0.75


def pluck(f, length, v):
    t = time(1.3)
    k = np.arange(1, 15)
    return partials(f, t, np.abs(np.sin(k * np.pi * 0.21)) / k ** 1.1, 2.4 + 0.9 * k + f / 400) * held(t, max(length, 0.25), 0.0015, 0.5)


def pizzicato(f, length, v):
    t = time(0.6)
    k = np.arange(1, 9)
    return partials(f, t, 1 / k ** 1.5, 7 + 3 * k) * np.minimum(1, t / 0.003) * 1.2


def bass(f, length, v):
    t = time(length + 0.08)
    k = np.arange(1, 9)
    return (partials(f, t, 1 / k ** 1.3, 0.8 + 1.6 * k) + 0.35 * np.sin(2 * np.pi * f * t)) * held(t, length, 0.004, 0.07)


def strings(f, length, v):
    t = time(length + 0.5)
    k = np.arange(1, 13)
    drift = sum(partials(f, t, np.exp(-k / 4.5) / k ** 0.6, np.zeros(12), d) for d in (-0.0035, 0.0004, 0.0041))
    return drift * held(t, length, 0.16, 0.45) * 0.3


def brass(f, length, v):
    t = time(length + 0.12)
    bright = np.minimum(1, t / 0.05) * (0.75 + 0.25 * np.exp(-6 * t))
    sound = np.zeros(len(t))
    wobble = 0.004 * np.sin(2 * np.pi * 5.4 * t) * np.clip((t - 0.25) * 4, 0, 1) * f / 5.4
    for k in range(1, 15):
        if k * f < 14000:
            sound += bright ** (1 + k * 0.45) * np.exp(-k / (3.5 + 3 * v)) * np.sin(k * (2 * np.pi * f * t + wobble))
    return sound * held(t, length, 0.018, 0.09) * 0.55


def whistle(f, length, v):
    t = time(length + 0.12)
    bend = -0.6 * np.exp(-30 * t) + 0.045 * f / 55 * np.sin(2 * np.pi * 5.6 * t) * np.clip((t - 0.15) * 5, 0, 1)
    breath = signal.lfilter(*signal.butter(1, [f * 0.9 / (RATE / 2), min(0.9, f * 1.12 / (RATE / 2))], "band"), rng.standard_normal(len(t)))
    return (np.sin(2 * np.pi * f * t + bend) + 0.12 * np.sin(4 * np.pi * f * t) + 0.5 * breath) * held(t, length, 0.03, 0.09) * 0.7


def reed(f, length, v):
    """A clarinet: hollow, with odd overtones."""
    t = time(length + 0.1)
    k = np.arange(1, 12)
    vibrato = 0.02 * f / 50 * np.sin(2 * np.pi * 5 * t) * np.clip((t - 0.2) * 4, 0, 1)
    sound = sum((1 if n % 2 else 0.12) * np.exp(-n / (2.5 + 2 * v)) * np.sin(n * (2 * np.pi * f * t + vibrato)) for n in k if n * f < 14000)
    return sound * held(t, length, 0.025, 0.08) * 0.9


def accordion(f, length, v):
    t = time(length + 0.08)
    k = np.arange(1, 12)
    return sum(partials(f, t, 1 / k ** 1.25, np.zeros(11), d) for d in (-0.003, 0.003)) * held(t, length, 0.035, 0.07) * 0.32


def noise(seconds, low, high):
    raw = rng.standard_normal(int(seconds * RATE))
    return signal.sosfilt(signal.butter(2, [low, high], "band", fs=RATE, output="sos"), raw)


def drum(name):
    if name == "kick":
        t = time(0.32)
        return np.sin(2 * np.pi * (48 * t + 2.6 * (1 - np.exp(-38 * t)))) * np.exp(-11 * t) * 1.3 + 0.1 * np.exp(-300 * t)
    if name == "snare":
        t = time(0.22)
        return 0.55 * np.sin(2 * np.pi * 190 * t) * np.exp(-28 * t) + 0.75 * noise(0.22, 1200, 9000) * np.exp(-19 * t)
    if name == "brush":
        t = time(0.2)
        return 0.6 * noise(0.2, 1800, 9000) * np.minimum(1, t / 0.02) * np.exp(-17 * t)
    if name == "clap":
        t = time(0.2)
        return noise(0.2, 900, 5000) * sum(np.where(t > d, np.exp(-a * (t - d)), 0) for d, a in ((0, 160), (0.011, 160), (0.023, 24))) * 0.7
    if name == "hat":
        t = time(0.07)
        return 0.5 * noise(0.07, 6500, 15000) * np.exp(-70 * t)
    if name == "open":
        t = time(0.3)
        return 0.4 * noise(0.3, 6000, 15000) * np.exp(-13 * t)
    if name == "shaker":
        t = time(0.09)
        return 0.4 * noise(0.09, 4500, 12000) * np.minimum(1, t / 0.02) * np.exp(-35 * t)
    if name == "tom":
        t = time(0.4)
        return np.sin(2 * np.pi * (95 * t + 1.4 * (1 - np.exp(-18 * t)))) * np.exp(-9 * t)
    if name == "conga":
        t = time(0.3)
        return np.sin(2 * np.pi * (230 * t + 0.5 * (1 - np.exp(-50 * t)))) * np.exp(-15 * t) + 0.15 * noise(0.3, 1500, 5000) * np.exp(-90 * t)
    if name == "block":
        t = time(0.12)
        return np.sin(2 * np.pi * 1050 * t) * np.exp(-45 * t) * 0.7
    if name == "crash":
        t = time(2.2)
        return 0.42 * noise(2.2, 3500, 14000) * np.exp(-2.4 * t)
    raise ValueError(name)


class Loop:
    """Everything that is put beyond its end sounds at its start."""

    def __init__(self, seconds):
        self.size = int(round(seconds * RATE))
        self.dry, self.wet = np.zeros((self.size, 2)), np.zeros((self.size, 2))

    def add(self, sound, at, gain, pan, room):
        sides = np.array([np.cos((pan + 1) * np.pi / 4), np.sin((pan + 1) * np.pi / 4)]) * gain * 1.414
        start = int(at * RATE) % self.size
        while len(sound):
            part = sound[:self.size - start]
            stereo = part[:, None] * sides
            self.dry[start:start + len(part)] += stereo
            self.wet[start:start + len(part)] += stereo * room
            sound, start = sound[len(part):], 0

    def mix(self, hall=1.1):
        t = time(hall * 2)
        echo = rng.standard_normal((len(t), 2)) * np.exp(-6.9 / hall * t)[:, None] * np.minimum(1, t / 0.012)[:, None]
        echo = signal.sosfilt(signal.butter(1, [250, 5200], "band", fs=RATE, output="sos"), echo, axis=0)
        echo /= np.sqrt((echo ** 2).sum(axis=0))
        whole = np.fft.rfft(self.wet, axis=0) * np.fft.rfft(echo, self.size, axis=0)
        sound = np.fft.rfft(self.dry, axis=0) + whole
        f = np.fft.rfftfreq(self.size, 1 / RATE)
        sound *= (f ** 2 / (f ** 2 + 45 ** 2) * (1 + 0.8 * f ** 2 / (f ** 2 + 5000 ** 2)))[:, None]
        return np.fft.irfft(sound, self.size, axis=0)
