"""What the scripts in this folder share: reading, measuring and writing sounds. Samples are numpy arrays from -1 to 1."""
import io
import subprocess
import wave
from pathlib import Path

import numpy as np
from scipy import signal

RATE = 44100
SOUNDS = Path(__file__).resolve().parents[2] / "content" / "sounds"


def read(path):
    """Mono samples at RATE of any sound file."""
    raw = subprocess.run(["sox", path, "-t", "f32", "-c", "1", "-r", str(RATE), "-"], check=True, capture_output=True).stdout
    return np.frombuffer(raw, np.float32).astype(float)


def weighted(sound):
    """As the ear weighs it: highs more, lows less."""
    shelf = signal.bilinear_zpk(*shelf_zpk(), RATE)
    b, a = signal.butter(2, 60 / (RATE / 2), "high")
    return signal.lfilter(b, a, signal.sosfilt(signal.zpk2sos(*shelf), sound, axis=0), axis=0)


def shelf_zpk(gain=4.0, frequency=1500):
    w, amount = 2 * np.pi * frequency, 10 ** (gain / 40)
    root = np.sqrt(amount)
    zeros, poles = np.roots([root, w * np.sqrt(2), w * w / root]), np.roots([1 / root, w * np.sqrt(2), w * w * root])
    return zeros, poles, root * root


def loudness(sound, window=0.3):
    """In dB, of the loudest part of that many seconds."""
    power = weighted(sound) ** 2
    if power.ndim > 1:
        power = power.sum(axis=1)
    size = int(window * RATE)
    sums = np.cumsum(np.concatenate([[0], power, np.zeros(size)]))
    return 10 * np.log10(max(1e-12, (sums[size:] - sums[:-size]).max() / size)) - 0.7


def loudness_of_word(sound):
    """In dB, of all syllables together, without the silence between them."""
    size = int(0.05 * RATE)
    power = (weighted(np.append(sound, np.zeros(-len(sound) % size))) ** 2).reshape(-1, size).mean(axis=1)
    return 10 * np.log10(power[power > power.mean() / 10].mean()) - 0.7


def level(sound, target, window=0.3, peak=0.89):
    """Equally loud to the ear; peaks that would clip are rounded off."""
    return louder(sound, target - loudness(sound, window), peak)


def louder(sound, by, peak=0.89):
    sound = sound * 10 ** (by / 20)
    over = np.abs(sound) > peak * 0.7
    knee = peak * 0.7
    rounded = np.sign(sound) * (knee + (peak - knee) * np.tanh((np.abs(sound) - knee) / (peak - knee)))
    return np.where(over, rounded, sound)


def trim(sound, floor=-45, fade_in=0.002, fade_out=0.03, before=0):
    """From the first moment that can be heard to the last, without a click at either end."""
    loud = np.flatnonzero(np.abs(sound) > np.abs(sound).max() * 10 ** (floor / 20))
    return fade(sound[max(0, loud[0] - int((before + fade_in) * RATE)):loud[-1] + int(fade_out * RATE)].copy(), fade_in, fade_out)


def fade(sound, fade_in, fade_out):
    a, b = max(1, int(fade_in * RATE)), max(1, int(fade_out * RATE))
    ends = np.ones(len(sound))
    ends[:a] = np.linspace(0, 1, a)
    ends[-b:] *= np.cos(np.linspace(0, np.pi / 2, b)) ** 2
    return sound * (ends if sound.ndim == 1 else ends[:, None])


def write(name, sound, quality=4):
    """As content/sounds/NAME.ogg."""
    path = SOUNDS / f"{name}.ogg"
    path.parent.mkdir(parents=True, exist_ok=True)
    buffer = io.BytesIO()
    with wave.open(buffer, "wb") as file:
        file.setnchannels(1 if sound.ndim == 1 else sound.shape[1])
        file.setsampwidth(2)
        file.setframerate(RATE)
        noise = np.random.default_rng(1).triangular(-1, 0, 1, sound.shape)
        file.writeframes((np.clip(sound, -0.999, 0.999) * 32767 + noise).round().astype("<i2").tobytes())
    subprocess.run(["oggenc", "-Q", "--serial", "1", "-q", str(quality), "-o", path, "-"], input=buffer.getvalue(), check=True)
