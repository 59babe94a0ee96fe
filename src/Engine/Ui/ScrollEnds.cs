namespace Engine;

/// <summary>What happens at the end of what can be scrolled: it gives way and comes back, stops, or there is no end.</summary>
public enum ScrollEnds { Elastic, Hard, None }
