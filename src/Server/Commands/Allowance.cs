namespace GameServer;

/// <summary>How often something may be done: so many times at once after a pause, and so many a second all the time.</summary>
sealed class Allowance(int atOnce, int inASecond)
{
    double _left = atOnce;
    long _at;

    public bool Take(TimeProvider time)
    {
        Fill(time);
        if (_left < 1)
            return false;
        _left--;
        return true;
    }

    public bool IsWhole(TimeProvider time)
    {
        Fill(time);
        return _left == atOnce;
    }

    void Fill(TimeProvider time)
    {
        long now = time.GetTimestamp();
        _left = Math.Min(atOnce, _left + time.GetElapsedTime(_at, now).TotalSeconds * inASecond);
        _at = now;
    }
}
